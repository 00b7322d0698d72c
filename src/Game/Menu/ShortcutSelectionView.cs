using Orvel.Flow;
using static Orvel.Racing.Core.GameConstants.FlowManagerConstants;
using static Orvel.Racing.Core.OVLoadingScreen;

namespace Orvel.Racing.Menu;

/// <summary>Stands where the choice of cars belongs: takes the first two cars, and hands their pictures to the loading screen.</summary>
public sealed partial class ShortcutSelectionView : LoadingView
{
    /// <summary>Each sees one of the two cars.</summary>
    [Copied] public Camera LeftCamera = null!, RightCamera = null!;

    /// <summary>The size of the pictures, in interface units.</summary>
    [Copied] public Vector2 Frame;

    protected override void OnViewOpened()
    {
        base.OnViewOpened();
        GameStatus.Instance.ClearPlayers();
        GameStatus.Instance.PlayerOneData = Player(eVehicleID.Razazi, ePlayerID.PLAYER_ONE, true);
        GameStatus.Instance.PlayerTwoData = Player(eVehicleID.Dizu, ePlayerID.PLAYER_TWO, Key == Views.MULTI_VEHICLE_SELECTION);
        FlowManager.Instance.TriggerAction(Actions.GO_TO_GAME_SCENE, new()
        {
            [PLAYER_ONE_RENDER_TEXTURE] = TakePicture(LeftCamera),
            [PLAYER_TWO_RENDER_TEXTURE] = TakePicture(RightCamera),
            [PLAYER_ONE_PREVIEW_FRAME_WORLD_SCALE] = new Vector3(Frame, 1f),
            [PLAYER_TWO_PREVIEW_FRAME_WORLD_SCALE] = new Vector3(Frame, 1f),
        });
    }

    private RenderTexture TakePicture(Camera camera)
    {
        var picture = camera.TargetTexture = new RenderTexture((int)Frame.X * 2, (int)Frame.Y * 2);
        camera.Render();
        return picture;
    }

    private static PlayerData Player(eVehicleID car, ePlayerID player, bool isHuman)
    {
        var definition = Resources.Load<VehicleDefinition>($"DataAssets/VehicleDefinitions/{car}")!;
        return new(definition, player, eBoostType.NONE, definition.m_SkinProperties[0].m_SkinId, isHuman);
    }
}
