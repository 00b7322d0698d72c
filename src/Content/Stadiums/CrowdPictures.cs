namespace Orvel.Content.Stadiums;

/// <summary>The guests of the stadium in their shirts and caps, each sitting and cheering, painted into one texture.</summary>
internal static class CrowdPictures
{
    private const string Path = "Atlases/Crowd";

    private static readonly (Color Shirt, Color Cap, Color Face)[] s_guests =
    [
        (Palette.Sky, Palette.Sun, Color.FromHex("#FFC9A0")), (Palette.Pink, Palette.Sky, Color.FromHex("#E79A63")),
        (Palette.Orange, Palette.Purple, Color.FromHex("#FFD9B8")), (Palette.Lime, Palette.Red, Color.FromHex("#C9793F")),
        (Palette.Purple, Palette.Lime, Color.FromHex("#FFC9A0")), (Palette.Sun, Palette.Pink, Color.FromHex("#A85F32")),
        (Palette.Red, Palette.Sky, Color.FromHex("#FFD9B8")), (Color.FromHex("#27D3C3"), Palette.Orange, Color.FromHex("#E79A63")),
    ];

    public static int Count => s_guests.Length;

    public static Texture2D Texture => Of(0).Sitting.Texture as Texture2D ?? throw new InvalidOperationException("Atlases are pictures.");

    private static SpriteAtlas Atlas => Resources.Load<SpriteAtlas>(Path)!;

    public static void Register(ResourceStore resources) => resources.Register(Path, Paint);

    public static (Sprite Sitting, Sprite Cheering) Of(int guest) => (Find("Sitting", guest), Find("Cheering", guest));

    private static Sprite Find(string pose, int guest) => Atlas.Find(NameOf(pose, guest))!;

    private static string NameOf(string pose, int guest) => $"{pose}{guest}";

    private static SpriteAtlas Paint()
    {
        var pictures = new List<SvgPicture>();
        foreach (var drawing in Resources.LoadAll<SvgPicture>("Pictures/World"))
            for (var i = 0; i < s_guests.Length; i++) pictures.Add(new SvgPicture(NameOf(drawing.Name, i), Dress(drawing.Svg, s_guests[i])));
        var atlas = new SpriteAtlas("Crowd", pictures, 1f);
        atlas.Prepare();
        return atlas;
    }

    private static string Dress(string svg, (Color Shirt, Color Cap, Color Face) guest) => svg
        .Replace("#2FB4FF", guest.Shirt.ToHex()).Replace("#1F8FD6", (guest.Shirt * 0.78f).ToHex())
        .Replace("#FFD23F", guest.Cap.ToHex()).Replace("#FFC9A0", guest.Face.ToHex());
}
