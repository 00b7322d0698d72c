namespace Orvel.UI.Components;

/// <summary>Stretches a box of two ends and a middle so that it holds its content.</summary>
public sealed partial class ScalableBox : Behaviour
{
    /// <summary>Room around the content, as a part of its size.</summary>
    [Copied] public float ExtraPct = 0.2f;

    /// <summary>The content's size at the start, in units; 0 leaves the box as it is.</summary>
    [Copied] public float DefaultSize;

    [Copied] public SceneObject? LeftPiece;

    [Copied] public SceneObject? MiddlePiece;

    [Copied] public SceneObject? RightPiece;

    /// <summary>Marks the end of the middle piece and moves with its scale. The end piece is placed there.</summary>
    [Copied] public Transform? ExpendAnchor;

    /// <summary>The right end moves, not the left one.</summary>
    [Copied] public bool IsExpendingRight = true;

    /// <summary>Stretches the texture of the middle piece instead of repeating it a whole number of times.</summary>
    [Copied] public bool StretchTexture;

    /// <summary>Whether the size of the pieces is measured vertically.</summary>
    [Copied] public bool ExpandVertically;

    private float _initialSize;
    private float _middleSize;

    /// <summary>Fits the box to content of the given size, in units.</summary>
    public void UpdateBoxSize(float size)
    {
        if (!MiddlePiece.Exists()) return;
        var missing = (1f + ExtraPct) * size - _initialSize;
        var factor = missing > 0f && _middleSize > 0f ? missing / _middleSize : 0f;
        if (!StretchTexture && factor > 0f) Repeat(MiddlePiece, factor = MathF.Ceiling(factor - 1e-4f));
        MiddlePiece.Transform.LocalScale = MiddlePiece.Transform.LocalScale.WithX(factor);
        var end = IsExpendingRight ? RightPiece : LeftPiece;
        if (end.Exists() && ExpendAnchor.Exists()) end.Transform.Position = ExpendAnchor.Position;
    }

    protected override void OnFirstFrame()
    {
        _initialSize = SizeOf(LeftPiece) + SizeOf(RightPiece);
        _middleSize = SizeOf(MiddlePiece);
        if (DefaultSize > 0f) UpdateBoxSize(DefaultSize);
    }

    private static void Repeat(SceneObject piece, float times)
    {
        if (piece.GetInChildren<Renderer>()?.Material is { } material)
            material.SetTextureScale("_MainTex", new Vector2(times, material.GetSlot("_MainTex").Scale.Y));
    }

    private float SizeOf(SceneObject? piece)
    {
        if (!piece.Exists() || piece.GetInChildren<Renderer>() is not { } renderer) return 0f;
        return ExpandVertically ? renderer.Bounds.Size.Y : renderer.Bounds.Size.X;
    }
}
