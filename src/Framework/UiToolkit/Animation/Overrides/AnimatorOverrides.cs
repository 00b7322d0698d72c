using System.Linq;
using Orvel.Assets;
using Orvel.Commands;

namespace Orvel.Animations.Overrides;

/// <summary>A stack of assets that change an animator. Each is bound when it has loaded, and stays loaded until it is popped.</summary>
public abstract partial class AnimatorOverrides<TAsset> : Behaviour where TAsset : class
{
    [Copied] public Animator? _animator;

    private readonly Stack<LoadAssetReferenceCommand<TAsset>> _assetLoadCommands = new();
    private readonly CommandInvoker _bindingCommands = new();

    /// <summary>Binds within the call when the asset is loaded already. One that fails to load binds nothing.</summary>
    public void PushOverrides(AssetReference<TAsset> reference)
    {
        ArgumentNullException.ThrowIfNull(reference);
        var load = new LoadAssetReferenceCommand<TAsset>(reference);
        load.Executed += _ => Rebind();
        _assetLoadCommands.Push(load);
        load.Execute();
    }

    /// <summary>Undoes the newest push and answers its reference; null when there is none.</summary>
    public AssetReference<TAsset>? PopOverrides()
    {
        if (!_assetLoadCommands.TryPop(out var load)) return null;
        load.Dispose();
        Rebind();
        return load.AssetReference;
    }

    public void Clear()
    {
        while (_assetLoadCommands.Count > 0) PopOverrides();
    }

    /// <summary>Null when there is nothing to bind to.</summary>
    protected abstract ICommand? CreateBinding(TAsset asset);

    protected override void OnDestroy()
    {
        while (_assetLoadCommands.TryPop(out var load)) load.Dispose();
    }

    // Loads may end in any order, or never; what is bound is always the stack as it stands.
    private void Rebind()
    {
        while (_bindingCommands.HasPrevious) _bindingCommands.RevertPrevious();
        foreach (var load in _assetLoadCommands.Reverse())
            if (load.AssetReference.Asset is { } asset && CreateBinding(asset) is { } binding) _bindingCommands.Execute(binding);
    }
}

/// <summary>Replaces the animator's whole controller.</summary>
public sealed class AnimatorControllerOverrides : AnimatorOverrides<AnimatorController>
{
    protected override ICommand? CreateBinding(AnimatorController asset) => _animator.Exists() ? new SetRuntimeAnimatorControllerCommand(_animator, asset) : null;
}

public sealed class SetRuntimeAnimatorControllerCommand(Animator receiver, AnimatorController? value) : SetValueCommand<Animator, AnimatorController?>(receiver, value)
{
    protected override AnimatorController? GetValue(Animator receiver) => receiver.Controller;

    protected override void SetValue(Animator receiver, AnimatorController? value) => receiver.Controller = value;
}
