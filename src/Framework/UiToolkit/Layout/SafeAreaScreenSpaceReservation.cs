using Orvel.Core;

namespace Orvel.UI.Components;

/// <summary>Reserves the part of the screen that a collider covers, while enabled.</summary>
public sealed partial class SafeAreaScreenSpaceReservation : Behaviour, IScreenSpaceReservation
{
    [Copied] public string _id = "";

    [Copied] public Collider? _collider;

    private Rect? _areaRect;

    /// <summary>The area as it was when it was first asked for.</summary>
    public Rect Area => _areaRect ??= Measure();

    public string ID => _id;

    protected override void OnEnable() => CoreServices.Get<IUIService>()?.Add(this);

    protected override void OnDisable() => CoreServices.Get<IUIService>()?.Remove(this);

    private Rect Measure()
    {
        var bounds = _collider.Exists() ? _collider.Bounds : default;
        return new Rect(bounds.Min.X, bounds.Min.Y, bounds.Size.X, bounds.Size.Y);
    }
}
