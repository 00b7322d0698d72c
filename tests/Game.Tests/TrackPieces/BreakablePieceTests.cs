namespace Orvel.Game.Tests.TrackPieces;

public sealed class BreakablePieceTests : EngineTest
{
    private readonly BreakablePiecesController _wall;
    private readonly Transform _block;

    public BreakablePieceTests()
    {
        Resources.Register(
            "Blocks", () => new BreakablePiecesData
            {
                m_MaxImpactForceMagnitude = 30f,
                m_AccelerationDuration = 0.1f,
                m_WillScaleDown = true,
                m_ScalingDuration = 0.5f,
            });
        _wall = new SceneObject("Wall").Add<BreakablePiecesController>();
        _block = new SceneObject("Block", _wall.Transform).Transform;
        _block.LocalPosition = Vector3.UnitY;
        _wall.m_BreakablePieces = [_block.SceneObject.Add<BreakablePiece>()];
        _wall.m_GroundAnchor = _wall.Transform;
        _wall.m_Data = AssetLink.To("Blocks");
        _wall.m_HiddenOnBreak = [new SceneObject("Whole")];
        _wall.Initialize();
    }

    [Fact]
    public void A_block_flies_from_the_blow_lands_shrinks_away_and_is_put_back()
    {
        Frames(3);
        Break(seconds: 1.2f);
        Assert.Equal((true, false), (_wall.IsBroken, _wall.m_HiddenOnBreak[0].IsActive));
        Assert.Equal((0f, Vector3.Zero), (_block.Position.Y, _block.LocalScale));
        Assert.InRange(_block.Position.Z, 1f, 1.5f);

        _wall.ResetAnimation();
        Frames(20);
        Assert.Equal((Vector3.UnitY, Vector3.One, true), (_block.Position, _block.LocalScale, _wall.m_HiddenOnBreak[0].IsActive));
    }

    [Fact]
    public void Before_its_data_has_arrived_a_block_stays_at_rest()
    {
        Break(seconds: 0.5f);
        Assert.Equal((Vector3.UnitY, Vector3.One), (_block.Position, _block.LocalScale));
    }

    private void Break(float seconds)
    {
        _wall.StartAnimation(new Vector3(0f, 1f, -1f), Vector3.UnitZ, 1f);
        for (var time = 0f; time < seconds; time += 0.02f)
        {
            Frames(1);
            _wall.ManualUpdate(0.02f);
        }
    }
}
