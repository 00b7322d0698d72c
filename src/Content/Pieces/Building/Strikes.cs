using Orvel.Content.Assets;
using Orvel.Content.Toys;

namespace Orvel.Content.Pieces.Building;

/// <summary>What of an obstacle's visual strikes cars, and what breaks.</summary>
public static class Strikes
{
    private const string ToyBlocksPath = "DataAssets/BreakablePieces/ToyBlocks";

    public static void Register(ResourceStore resources) => resources.Register(ToyBlocksPath, () => new BreakablePiecesData
    {
        m_MaxImpactForceMagnitude = 36f,
        m_AccelerationDuration = 0.15f,
        m_ImpactForceSourceForwardAdjustmentRatio = 0.8f,
        m_RotationAccelerationMultiplier = 60f,
        m_RotationAccelerationDuration = 0.2f,
        m_WillScaleDown = true,
        m_ScalingDuration = 0.6f,
    });

    /// <summary>A group hits each car once in a stay, with the first of its effects that finds it.</summary>
    public static TrackObstacleEffectGroup AddGroup(this SceneObject visual, string name = "Group")
    {
        var group = new SceneObject(name, visual.Transform).Add<TrackObstacleEffectGroup>();
        group.m_SkipEffectAsFinishLine = true;
        return group;
    }

    /// <summary>An effect that strikes in a box.</summary>
    /// <param name="middle">In the frame of what carries the box.</param>
    /// <param name="carrier">The part with which the box moves; none for a box that stands still in the piece's frame.</param>
    public static T Strike<T>(this TrackObstacleEffectGroup group, Vector3 middle, Vector3 size, SceneObject? carrier = null) where T : TrackObstacleEffect, new()
    {
        var box = (carrier ?? group.SceneObject).Transform.AddBox(typeof(T).Name, middle, size);
        // It is swept, and never to be hit itself.
        box.Enabled = false;
        var caster = box.SceneObject.Add<CollisionCastBoxCaster>();
        caster.m_BoxCollider = box;
        var effect = box.SceneObject.Add<T>();
        group.m_EffectBoxCasterPairs.Add(new() { m_Name = box.Name, m_Effect = effect, m_BoxCasters = [caster] });
        return effect;
    }

    /// <summary>Lets parts of the model fly off like toy blocks, for a group or an effect to set off.</summary>
    public static BreakablePiecesController AddBreakable(this SceneObject visual, params ReadOnlySpan<string> parts)
    {
        var pieces = new SceneObject("Breakable", visual.Transform).Add<BreakablePiecesController>();
        pieces.m_GroundAnchor = new SceneObject("Ground", pieces.Transform).Transform;
        pieces.m_GroundAnchor.LocalPosition = new Vector3(0f, GridObjectTemplates.GroundTop + 0.1f, 0f);
        (pieces.m_Data, pieces.m_ReparentTransform) = (AssetLink.To(ToyBlocksPath), pieces.Transform);
        foreach (var name in parts)
        {
            var piece = visual.Part(name).Add<BreakablePiece>();
            // Pushed from below, it flies in an arc.
            piece.m_LocalOffset = new Vector3(0f, 0.3f, 0f);
            pieces.m_BreakablePieces.Add(piece);
        }

        return pieces;
    }
}
