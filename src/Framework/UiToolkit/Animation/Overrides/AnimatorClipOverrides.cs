using System.Linq;
using Orvel.Assets;
using Orvel.Commands;

namespace Orvel.Animations.Overrides;

/// <summary>Replacements for clips of a controller.</summary>
public sealed partial class AnimatorClipOverridesAsset : DataAsset
{
    [Copied] public OverrideController? Controller;

    /// <summary>The clips that it leaves alone keep their present replacements; otherwise they lose them.</summary>
    [Copied] public bool IsAdditive;
}

public sealed class AnimatorClipOverridesAssetReference(string key) : AssetReference<AnimatorClipOverridesAsset>(key);

/// <summary>Each clip of a controller, with what is shown in its place or null.</summary>
public sealed class AnimationClipBindingList : List<KeyValuePair<AnimationClip, AnimationClip?>>
{
    /// <summary>What a controller has now.</summary>
    public static AnimationClipBindingList Of(OverrideController? controller) =>
        [.. (controller?.Original?.Clips ?? []).Select(clip => KeyValuePair.Create(clip, controller![clip]))];

    public AnimationClip? GetValue(AnimationClip key)
    {
        ArgumentNullException.ThrowIfNull(key);
        return Find(pair => pair.Key == key).Value;
    }
}

/// <summary>Replaces clips of the animator's controller, on a copy of its own.</summary>
public sealed class AnimatorClipOverrides : AnimatorOverrides<AnimatorClipOverridesAsset, AnimatorClipOverridesAssetReference>
{
    private OverrideController? _controller;

    /// <summary>What applying the asset to the controller would bind.</summary>
    public static AnimationClipBindingList CreateBindings(OverrideController controller, AnimatorClipOverridesAsset asset)
    {
        ArgumentNullException.ThrowIfNull(controller);
        ArgumentNullException.ThrowIfNull(asset);
        return [.. AnimationClipBindingList.Of(asset.Controller)
            .Select(pair => KeyValuePair.Create(pair.Key, pair.Value ?? (asset.IsAdditive ? controller[pair.Key] : null)))];
    }

    protected override void OnCreate()
    {
        if (_animator.IfExists()?.Controller is { } original) _animator!.Controller = _controller = new OverrideController(original);
    }

    protected override ICommand? CreateBinding(AnimatorClipOverridesAsset asset) =>
        _controller is null ? null : new SetAnimationClipBindingsCommand(_controller, CreateBindings(_controller, asset));
}

public sealed class SetAnimationClipBindingsCommand(OverrideController receiver, AnimationClipBindingList value)
    : SetValueCommand<OverrideController, AnimationClipBindingList>(receiver, value)
{
    protected override AnimationClipBindingList GetValue(OverrideController receiver) => AnimationClipBindingList.Of(receiver);

    protected override void SetValue(OverrideController receiver, AnimationClipBindingList value)
    {
        foreach (var (clip, replacement) in value) receiver[clip] = replacement;
    }
}
