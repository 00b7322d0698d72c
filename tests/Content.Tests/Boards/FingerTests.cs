using Orvel.Cameras;

namespace Orvel.Content.Tests.Boards;

/// <summary>The board as a child uses it: by fingers alone.</summary>
public sealed class FingerTests : BoardTest
{
    public FingerTests()
    {
        OpenBuilder("RaceStart 8 4 90");
        Host.RunSeconds(2f);
    }

    [Fact]
    public void WhatIsBuiltPaintedAndDeletedIsThereAgainNextTime()
    {
        Drag(Place(Straight), Place(6f, 6f));
        Drag(Place(Short), Place(9f, 7f));
        Drag(Place(Short), Place(12f, 7f));
        Assert.Equal([Straight, Short, Short], new[] { ItemAt(6, 6), ItemAt(9, 7), ItemAt(12, 7) });

        Drag(Place(12f, 7f), Place(6f, 6f));
        Drag(Place(9f, 7f), Place("TabProps"));
        Assert.Equal([Short, null, null], new[] { ItemAt(6, 6), ItemAt(9, 7), ItemAt(12, 7) });

        Drag(Place("TabPaint"), Place("TabPaint"));
        Drag(Place("GrassTrayDraggableObject"), Place("GrassTrayDraggableObject"));
        Drag(Place(5f, 6f), Place(7f, 6f));
        var built = Describe();
        Assert.Matches(@"^GrassTerrain at 5 6 .*\nGrassTerrain at 7 6 .*\nRaceStart at 9 4 .*\n\w+Short at 6 6 .* on GRASS road NONE$", built);

        Assert.True(GridSaveLoadHandler.SaveGridData(Stage.Stage));
        OpenBuilder();
        Assert.Equal(built, Describe());
    }

    [Fact]
    public void AnItemWithoutATemplateLeavesNoProxyAndHoldsNothingUp()
    {
        var map = AssetLoader.Instance.GridObjectMap;
        map.m_AssetLinks[map.m_FilenameHashes.IndexOf(StringHash.Of(Curve))] = AssetLink.To("Prefabs/Lost");
        map.Initialize();
        Drag(Place(Curve), Place(6f, 7f));
        ExpectError("Prefabs/Lost");
        Assert.Empty(SceneObject.FindAll<ProxyGridObject>());

        Drag(Place(Short), Place(9f, 7f));
        Assert.Equal(Short, ItemAt(9, 7));
    }

    private static Vector2 Place(string name) => CameraManager.Instance.GUICamera!.WorldToScreen(SceneObject.Find(name)!.Transform.Position).XY();

    private Vector2 Place(float x, float z) => Builder.BuilderModeCameraController.m_MainCamera.WorldToScreen(new Vector3(x, 0.5f, z)).XY();

    private string? ItemAt(int column, int row) => TileAt(column, row).SnappingGridObject?.GetContainerGridObject().m_ItemID;

    // Upwards first, which takes a toy out of the tray where sideways would scroll it.
    private void Drag(Vector2 from, Vector2 to)
    {
        const int Steps = 6;
        Touches.Feed(1, FingerPhase.Began, from);
        for (var i = 0; i <= 2 * Steps; i++)
        {
            Frames(1);
            if (from != to) Touches.Feed(1, FingerPhase.Moved, new Vector2(Numbers.Lerp(from.X, to.X, (float)i / Steps - 1f), Numbers.Lerp(from.Y, to.Y, (float)i / Steps)));
        }

        Frames(1);
        Touches.Feed(1, FingerPhase.Ended, to);
        Host.RunSeconds(2f);
    }
}
