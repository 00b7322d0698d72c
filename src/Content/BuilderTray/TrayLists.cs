using System.Linq;
using Orvel.Content.Assets;
using Orvel.Content.Pieces;
using Orvel.Content.Rewards;
using static Orvel.Racing.Builder.eTetrisGroupPosition;

namespace Orvel.Content.BuilderTray;

/// <summary>What lies in which tray. Pieces come from their table and decorations from their folder, so a new toy needs no line here.</summary>
public static class TrayLists
{
    /// <summary>Every grid object that is registered in this folder lies in the tray of decorations.</summary>
    public const string DecorationFolder = AssetMaps.GridObjects + "Decorations/";

    /// <summary>The touch boxes, before the tray enlarges them by a quarter.</summary>
    internal static readonly Vector3 TileBox = new(120f, 120f, 1f), CarBox = new(160f, 120f, 1f);

    internal static readonly (string Id, eHazardType Badge)[] Grounds =
    [
        ("EraserTrayDraggableObject", default),
        ("GrassTrayDraggableObject", default),
        ("SandTrayDraggableObject", default),
        ("DerbyTrayDraggableObject", default),
        ("DirtTrayDraggableObject", eHazardType.SLOW_DOWN),
        ("WaterTrayDraggableObject", eHazardType.DIFFICULT_TERRAIN),
        ("LunarTrayDraggableObject", default),
        ("AcidTrayDraggableObject", eHazardType.SLIPPERY_TERRAIN),
        ("GoldTrayDraggableObject", eHazardType.SPEED_UP),
        ("AshTrayDraggableObject", default),
        ("LavaTrayDraggableObject", eHazardType.DIFFICULT_TERRAIN),
    ];

    /// <summary>The paints for roads. Each has the badge of a ground's pot.</summary>
    internal static readonly (string Id, string Ground)[] RoadBrushes =
    [
        ("PrototypeEraser", "EraserTrayDraggableObject"), ("PrototypeMud", "DirtTrayDraggableObject"), ("PrototypeWater", "WaterTrayDraggableObject"),
        ("GoldTrackPainter", "GoldTrayDraggableObject"), ("LavaTrackPainter", "LavaTrayDraggableObject"),
    ];

    /// <summary>The decorations that are registered: the free ones first, then as they are won.</summary>
    public static List<string> Decorations(ResourceStore resources)
    {
        var order = RewardTable.FirstDecorations
            .Concat(RewardTable.Lists.SelectMany(list => list.Rewards).SelectMany(reward => reward.With.Prepend(reward))).ToList();
        return [.. resources.Paths.Where(path => path.StartsWith(DecorationFolder, StringComparison.Ordinal))
            .Select(path => path[DecorationFolder.Length..])
            .OrderBy(id => order.FindIndex(reward => reward.Id == id)).ThenBy(id => id, StringComparer.Ordinal)];
    }

    public static GridTrayMappingAsset Mapping() => new()
    {
        m_GridTrayMappingEntries =
        [
            Row(eGridTrayType.BASIC_GRID_OBJECTS, PieceTable.Basic.Select(piece => piece.Id)),
            Row(eGridTrayType.EPIC_GRID_OBJECTS, PieceTable.Special.Select(piece => piece.Id), loops: true),
            Row(eGridTrayType.DECORATIONS, Decorations(Resources), loops: true),
            Pots(eGridTrayType.TERRAINS, Grounds.Select(ground => ground.Id)),
            Row(eGridTrayType.CARS, RewardTable.Lists.Select(list => list.Car.ToString())),
            Pots(eGridTrayType.ROAD_PAINT, RoadBrushes.Select(brush => brush.Id)),
        ],
        m_TrayLinks = [new() { m_LeftTrayType = eGridTrayType.TERRAINS, m_RightTrayType = eGridTrayType.ROAD_PAINT }],
    };

    public static TrayItemDataAsset Items() => new()
    {
        m_TrayItemDatas =
        [
            .. PieceTable.Basic.Concat(PieceTable.Special).Select(piece => Tile(piece.Id, ShapeOf(piece), piece.Badge)),
            .. Decorations(Resources).Select(id => Tile(id, eTetrisStyleShape.SHAPE_1x1, default)),
            .. Grounds.Select(ground => Tile(ground.Id, eTetrisStyleShape.SHAPE_PAINT, ground.Badge)),
            .. RoadBrushes.Select(brush => Tile(brush.Id, eTetrisStyleShape.SHAPE_PAINT, Grounds.First(ground => ground.Id == brush.Ground).Badge)),
            .. RewardTable.Lists.Select(list => new TrayItemData
            {
                ItemId = list.Car.ToString(),
                Shape = eTetrisStyleShape.SHAPE_CAR,
                m_TrayCollider = CarBox,
                Skins = SkinsOf(list.Car),
            }),
        ],
    };

    public static GridTrayTemplateAsset Groups() => new()
    {
        m_TrayTemplateEntries =
        [
            Group(eTrayTemplateID.SINGLE, 155f, 140f, (UPPER_LEFT, 0f, 0f)),
            Group(eTrayTemplateID.DEFAULT, 210f, 290f,
                (UPPER_LEFT, -50f, 72f), (UPPER_RIGHT, 50f, 72f),
                (LOWER_LEFT, -50f, -72f), (LOWER_RIGHT, 50f, -72f)),
            Group(eTrayTemplateID.TWO_BY_THREE, 210f, 430f,
                (UPPER_LEFT, -50f, 144f), (UPPER_RIGHT, 50f, 144f),
                (MIDDLE_LEFT, -50f, 0f), (MIDDLE_RIGHT, 50f, 0f),
                (LOWER_LEFT, -50f, -144f), (LOWER_RIGHT, 50f, -144f)),
        ],
    };

    internal static string[] SkinsOf(eVehicleID car)
    {
        var (_, first, rewards) = Array.Find(RewardTable.Lists, list => list.Car == car);
        return [first, .. rewards.Where(reward => reward.Category == eRewardCategory.CAR_PAINT).Select(reward => reward.Id)];
    }

    private static GridTrayMappingEntry Row(eGridTrayType tray, IEnumerable<string> ids, bool loops = false) =>
        new() { m_TrayType = tray, m_ItemIds = [.. ids], m_IgnoreShapeCompatibility = true, m_IsLoopable = loops };

    // A pot is chosen by bringing it to the middle; at first it is the one beside the eraser.
    private static GridTrayMappingEntry Pots(eGridTrayType tray, IEnumerable<string> ids) =>
        new()
        {
            m_TrayType = tray,
            m_ItemIds = [.. ids],
            m_IgnoreShapeCompatibility = true,
            m_SnapTrayItems = true,
            m_FirstChosenIndex = 1,
            m_ItemContainerIsDraggable = false,
        };

    private static TrayItemData Tile(string id, eTetrisStyleShape shape, eHazardType badge) =>
        new() { ItemId = id, Shape = shape, HazardType = badge, m_TrayCollider = TileBox };

    private static eTetrisStyleShape ShapeOf(Piece piece) => (piece.Wide, piece.Deep) switch
    {
        (1, 1) => eTetrisStyleShape.SHAPE_1x1,
        (1, _) => eTetrisStyleShape.SHAPE_1x3,
        (2, _) => eTetrisStyleShape.SHAPE_2x2,
        _ => eTetrisStyleShape.SHAPE_3x3,
    };

    private static TrayTemplateEntry Group(
        eTrayTemplateID id, float width, float height, params (eTetrisGroupPosition Cell, float X, float Y)[] cells) =>
        new()
        {
            m_TemplateID = id,
            m_TrayTemplate = new()
            {
                m_Width = width,
                m_Height = height,
                m_TemplateAnchors =
                    [.. cells.Select(cell => new TemplateAnchor { m_Position = cell.Cell, m_LocalPosition = new Vector2(cell.X, cell.Y) })],
            },
        };
}
