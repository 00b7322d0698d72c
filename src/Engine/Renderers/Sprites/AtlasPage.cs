using System.Threading.Tasks;

namespace Orvel.Engine;

/// <summary>One texture of an atlas. Places are counted in units, so they hold however finely the page is painted.</summary>
internal sealed class AtlasPage
{
    /// <summary>The side of a page in units; a larger picture gets a page of its own.</summary>
    private const int Side = 1024;

    /// <summary>Room between pictures, in units, so that smaller copies of the texture don't mix them.</summary>
    private const int Gap = 4;

    private readonly string _name;
    private readonly float _fixedDensity;
    private readonly List<(SvgPicture Picture, int X, int Y)> _pictures;
    private Task<AtlasPaint>? _painting;
    private float _density;

    private AtlasPage(string name, float density, List<(SvgPicture, int, int)> pictures, int width, int height)
    {
        (_name, _fixedDensity, _pictures, Width, Height) = (name, density, pictures, width, height);
        _density = WantedDensity;
        Texture = new Texture2D(1, 1) { Name = name };
        Texture.PaintLater(Pixels(Width), Pixels(Height), Paint);
    }

    public Texture2D Texture { get; }

    public int Width { get; }

    public int Height { get; }

    /// <summary>The pictures with their parts of the texture, 0 to 1.</summary>
    public IEnumerable<(SvgPicture Picture, Rect Area)> Places
    {
        get
        {
            foreach (var (picture, x, y) in _pictures)
                yield return (picture, new Rect((float)x / Width, (float)y / Height, picture.Size.X / Width, picture.Size.Y / Height));
        }
    }

    // Quarter steps, so that all places are whole pixels.
    private float WantedDensity => _fixedDensity > 0f ? _fixedDensity : Math.Clamp(MathF.Ceiling(Screen.Height / ScreenInfo.InterfaceHeight * 4f - 0.3f) / 4f, 1f, 4f);

    public static List<AtlasPage> Pack(string name, IReadOnlyList<SvgPicture> pictures, float density)
    {
        var sorted = new List<SvgPicture>(pictures);
        sorted.Sort(static (a, b) => a.Size.Y != b.Size.Y ? b.Size.Y.CompareTo(a.Size.Y) : string.CompareOrdinal(a.Name, b.Name));
        var pages = new List<AtlasPage>();
        while (sorted.Count > 0)
        {
            var side = Math.Max(Side, Math.Max(Room(sorted[0].Size.X), Room(sorted[0].Size.Y)));
            var packer = new ShelfPacker(side);
            var placed = new List<(SvgPicture, int, int)>();
            int width = 0, height = 0;
            sorted.RemoveAll(picture =>
            {
                int across = Room(picture.Size.X), up = Room(picture.Size.Y);
                if (!packer.TryPlace(across, up, out var x, out var y)) return false;
                placed.Add((picture, x + Gap, y + Gap));
                (width, height) = (Math.Max(width, x + across), Math.Max(height, y + up));
                return true;
            });
            pages.Add(new AtlasPage(pages.Count == 0 ? name : $"{name} {pages.Count + 1}", density, placed, width, height));
        }

        return pages;
    }

    public void Prepare() => _painting ??= StartPainting();

    /// <summary>Paints anew when the screen needs another fineness; what is seen already stays until the new picture is there.</summary>
    public void FitScreen()
    {
        if (WantedDensity == _density) return;
        _density = WantedDensity;
        if (_painting is null)
        {
            Texture.PaintLater(Pixels(Width), Pixels(Height), Paint);
            return;
        }

        var mainThread = GameEngine.Current.MainThread;
        var painting = _painting = StartPainting();
        painting.ContinueWith(_ => mainThread.Post(() => Show(painting)), TaskScheduler.Default);
    }

    private void Show(Task<AtlasPaint> painting)
    {
        // The screen may have changed again since.
        if (_painting == painting && Texture.Exists()) Texture.Reset(painting.Result.Width, painting.Result.Height, painting.Result.Pixels);
    }

    private byte[] Paint()
    {
        Prepare();
        return _painting!.GetAwaiter().GetResult().Pixels;
    }

    private Task<AtlasPaint> StartPainting()
    {
        var paint = new AtlasPaint(_name, Pixels(Width), Pixels(Height), _density, _pictures);
        var cache = AtlasCache.Current;
        return Task.Run(() => paint.Fill(cache));
    }

    private int Pixels(int units) => (int)MathF.Ceiling(units * _density);

    private static int Room(float size) => ((int)MathF.Ceiling(size) + Gap + 3) / 4 * 4;
}
