namespace Orvel.Engine;

/// <summary>
/// A piece of authored data at a path, shared by all who load it. <see cref="Clone"/> gives a copy of one's own.
/// </summary>
public abstract class DataAsset : EngineObject
{
    private bool _isAwake;

    /// <summary>Makes an asset at run time, with its callbacks.</summary>
    public static T Create<T>() where T : DataAsset, new()
    {
        var asset = new T();
        asset.Wake("");
        return asset;
    }

    /// <summary>Runs once, when the asset is first loaded or made.</summary>
    protected virtual void OnCreate()
    {
    }

    protected virtual void OnEnable()
    {
    }

    protected virtual void OnDisable()
    {
    }

    /// <summary>A copy with the <see cref="CopiedAttribute"/> members of this asset.</summary>
    public DataAsset Clone()
    {
        var copy = (DataAsset)Activator.CreateInstance(GetType())!;
        using (var map = CloneMap.Take())
        {
            map.AddPart(this, copy);
            map.Wire();
        }

        copy.Name = Name + "(Clone)";
        copy.Wake("");
        return copy;
    }

    /// <summary>Gives the asset its first callbacks, and a name when it has none.</summary>
    internal void Wake(string name)
    {
        if (_isAwake) return;
        _isAwake = true;
        if (Name.Length == 0) Name = name;
        GameEngine.Current.Assets.Add(this);
        // What the callbacks make belongs to a scene, also when a template that is being built asked for the asset.
        GameEngine.Current.Scenes.BuildIn(null, WakeNow);
    }

    internal void End()
    {
        if (_isAwake)
        {
            _isAwake = false;
            // By reference: a kind of asset may call another one its equal.
            var assets = GameEngine.Current.Assets;
            assets.RemoveAt(assets.FindLastIndex(asset => ReferenceEquals(asset, this)));
            Guard.Call(this, static asset => asset.OnDisable());
            Guard.Call(this, static asset => asset.CallDestroy());
        }

        MarkDestroyed();
    }

    private bool WakeNow()
    {
        Guard.Call(this, static asset => asset.OnCreate());
        Guard.Call(this, static asset => asset.OnEnable());
        return true;
    }
}
