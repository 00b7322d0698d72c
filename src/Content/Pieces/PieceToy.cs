using Orvel.Content.Assets;
using Orvel.Content.Pieces.Building;
using Orvel.Content.Toys;

namespace Orvel.Content.Pieces;

/// <summary>
/// What stands on a piece, in the piece's frame. This kind is only to be looked at; see <see cref="ObstacleToy{T}"/> for one that acts on cars.
/// </summary>
public abstract class PieceToy : Toy
{
    /// <summary>What of it stands on the ground, and gets <see cref="SwimmingRings"/> where that is liquid.</summary>
    public virtual IReadOnlyList<Pillar> Pillars => [];

    // The road's: what lies lower lies in it or on the ground.
    protected override float SoleHeight => GridObjectTemplates.GroundTop + 0.05f;

    /// <summary>The component that makes its piece drivable.</summary>
    public virtual TrackPieceComponent AddTrack(GridObject piece) => piece.Attach<OVTrackPieceComponent>("Track");

    /// <summary>Adds to the piece's template what loads the toy's visual, and what else it needs there.</summary>
    public virtual void Equip(GridObject piece, TrackPieceComponent track, TieredAssetLink visual)
    {
        piece.Attach<Decoration>("Toy").m_AssetLink = visual;
        AddEvents(track);
    }

    /// <summary>What happens as cars pass places of its road.</summary>
    protected virtual void AddEvents(TrackPieceComponent track)
    {
    }
}
