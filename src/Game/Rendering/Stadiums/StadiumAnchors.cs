namespace Orvel.Racing.Rendering;

/// <summary>Two opposite corners of the stadium's floor.</summary>
public sealed partial class StadiumAnchors : Component
{
    /// <summary>Far and left.</summary>
    [Copied] public Transform m_TopLeftAnchor = null!;

    /// <summary>Near and right.</summary>
    [Copied] public Transform m_BottomRightAnchor = null!;
}
