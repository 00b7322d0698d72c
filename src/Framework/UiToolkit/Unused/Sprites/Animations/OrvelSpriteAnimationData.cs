namespace Orvel.Sprites.Animations;

/// <summary>The clips of an animated sprite. A clip's id is its place in the list.</summary>
public sealed partial class OrvelSpriteAnimationData : Component
{
    [Copied] public List<OrvelSpriteAnimationClip> _animationClips = [];

    /// <summary>The id of the first clip of that name, or -1.</summary>
    public int GetClipIdByName(string name) => _animationClips.FindIndex(clip => clip.ClipName == name);
}
