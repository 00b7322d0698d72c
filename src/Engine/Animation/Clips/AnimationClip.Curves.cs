namespace Orvel.Engine;

/// <summary>Leads to a field of a component, written as <c>(Lamp lamp) => ref lamp.Brightness</c>.</summary>
public delegate ref TValue FieldOf<in T, TValue>(T component);

// The curves that a clip can be written with. Values are floats, vectors, colours, whole numbers and switches.
public sealed partial class AnimationClip
{
    /// <summary>Moves a part within its parent.</summary>
    public AnimationClip Move(string part, params ReadOnlySpan<ClipKey> keys) => Add(part, keys, static found => new PositionValue(found.Transform));

    /// <summary>Turns a part within its parent, by Euler angles. Angles beyond 360 are full turns.</summary>
    public AnimationClip Turn(string part, params ReadOnlySpan<ClipKey> keys) => Add(part, keys, static found => new RotationValue(found.Transform));

    /// <summary>Sizes a part; a key with a single number sizes it evenly.</summary>
    public AnimationClip Scale(string part, params ReadOnlySpan<ClipKey> keys) => Add(part, keys, static found => new ScaleValue(found.Transform));

    /// <summary>Switches a part on and off.</summary>
    public AnimationClip Switch(string part, params ReadOnlySpan<ClipKey> keys) => Add(part, keys, static found => new ActiveValue(found), true);

    /// <summary>Writes a field of a part's component.</summary>
    public AnimationClip Field<T, TValue>(string part, FieldOf<T, TValue> field, params ReadOnlySpan<ClipKey> keys)
        where T : Component where TValue : unmanaged =>
        Add(part, keys, found => found.Get<T>() is { } owner ? new FieldValue<T, TValue>(owner, field) : null,
            typeof(TValue) == typeof(int) || typeof(TValue) == typeof(bool));

    /// <summary>Writes a property of a part's component.</summary>
    public AnimationClip Property<T, TValue>(string part, Func<T, TValue> get, Action<T, TValue> set, params ReadOnlySpan<ClipKey> keys)
        where T : Component where TValue : unmanaged =>
        Add(part, keys, found => found.Get<T>() is { } owner ? new PropertyValue<T, TValue>(owner, get, set) : null,
            typeof(TValue) == typeof(int) || typeof(TValue) == typeof(bool));
}
