using System.Linq;

namespace Orvel.Engine;

/// <summary>
/// Many drawn pictures in a few textures. Sizes and places are known at once; the pictures are painted when one of them is first seen, as finely as the
/// screen needs it, and kept on disk for the next start.
/// </summary>
public sealed class SpriteAtlas : EngineObject
{
    private readonly Dictionary<string, Sprite> _byName = new(StringComparer.Ordinal);
    private readonly List<Sprite> _sprites = [];
    private readonly List<AtlasPage> _pages = [];

    /// <param name="pixelsPerUnit">How finely the pictures are painted; 0 follows the screen.</param>
    /// <param name="apart">The names of those that lie in a texture of their own, for a screen that shows no others.</param>
    public SpriteAtlas(string name, IReadOnlyList<SvgPicture> pictures, float pixelsPerUnit = 0f, IReadOnlyList<string>? apart = null)
    {
        Name = name;
        var few = pictures.Where(picture => apart?.Contains(picture.Name) == true).ToList();
        foreach (var page in AtlasPage.Pack($"{name} apart", few, pixelsPerUnit)) Add(page);
        foreach (var page in AtlasPage.Pack(name, [.. pictures.Where(picture => !few.Contains(picture))], pixelsPerUnit)) Add(page);
        // The order in which they were given, whatever the packing made of it.
        foreach (var picture in pictures) _sprites.Add(_byName[picture.Name]);
        if (pixelsPerUnit <= 0f) Screen.Changed += Repaint;
    }

    public IReadOnlyList<Sprite> Sprites => _sprites;

    public IEnumerable<Texture2D> Textures => _pages.ConvertAll(static page => page.Texture);

    /// <summary>An atlas of all drawn pictures in a folder of the content and below.</summary>
    public static SpriteAtlas OfFolder(string folder, float pixelsPerUnit = 0f) => new(folder, Resources.LoadAll<SvgPicture>(folder), pixelsPerUnit);

    /// <summary>The sprite of that name, or null.</summary>
    public Sprite? Find(string name) => _byName.GetValueOrDefault(name);

    /// <summary>Begins to paint on other threads, so that the pictures are there when they are first seen.</summary>
    public void Prepare()
    {
        foreach (var page in _pages) page.Prepare();
    }

    protected override void OnDestroy()
    {
        Screen.Changed -= Repaint;
        foreach (var page in _pages) page.Texture.DestroyNow();
    }

    private void Add(AtlasPage page)
    {
        _pages.Add(page);
        foreach (var (picture, area) in page.Places)
            if (!_byName.TryAdd(picture.Name, new Sprite(picture.Name, page.Texture, area, picture.Size, picture.Pivot, picture.Border)))
                throw new ArgumentException($"The atlas \"{Name}\" has two pictures named \"{picture.Name}\".");
    }

    private void Repaint()
    {
        foreach (var page in _pages) page.FitScreen();
    }
}
