namespace Orvel.Engine;

/// <summary>One value in a scene that clips write. It remembers how it was before any clip did.</summary>
internal abstract class AnimatedValue
{
    /// <summary>How the value was authored.</summary>
    public Vector4 Rest { get; private set; }

    /// <summary>What it belongs to.</summary>
    protected abstract EngineObject Owner { get; }

    public void KeepRest() => Rest = Read();

    public void Write(Vector4 value)
    {
        if (Owner.Exists()) Put(value);
    }

    /// <summary>True when both write the same value of the same thing.</summary>
    public virtual bool IsSameAs(AnimatedValue other) => other.GetType() == GetType() && other.Owner == Owner;

    /// <summary>Turns what a curve gives into the value.</summary>
    public virtual Vector4 FromCurve(Vector4 value) => value;

    public virtual Vector4 Mix(Vector4 from, Vector4 to, float ratio) => Vector4.Lerp(from, to, ratio);

    protected abstract Vector4 Read();

    protected abstract void Put(Vector4 value);
}
