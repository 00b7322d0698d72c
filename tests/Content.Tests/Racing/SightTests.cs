using Orvel.Content.Pieces;
using Orvel.Content.Tracks;

namespace Orvel.Content.Tests.Racing;

public sealed class SightTests : RaceTest
{
    private const int FirstSheerQueue = 2500;

    [Theory]
    [InlineData("Loop")]
    [InlineData("GrindDoubleLoop")]
    [InlineData("Corkscrew")]
    [InlineData("Tunnel")]
    public void No_piece_hides_a_car_from_its_camera_for_more_than_a_blink(string piece)
    {
        Begin(
            TrackLines.Of(
                new TrackLayout(new Vector3(0.5f, 0f, 6f), 90f)
                    .Add(PieceTable.RaceStart, PieceTable.Straight, PieceTable.Find(piece)!, PieceTable.Straight)), 3f, 2f);
        var solids = FindSolids();
        var cars = Stage.VehicleManager.Vehicles;
        var hiddenFor = new float[cars.Count];
        DriveUntil(() =>
        {
            for (var i = 0; i < cars.Count; i++)
            {
                hiddenFor[i] = IsHidden(cars[i], solids) ? hiddenFor[i] + Host.Step : 0f;
                Assert.True(hiddenFor[i] < 0.25f, $"{cars[i].PlayerID} can't see the car at {cars[i].Transform.Position}.");
            }

            return cars.TrueForAll(static car => car.PlayerData!.RaceProgress.LapsCompleted > 0);
        }, "The cars didn't get through");
    }

    [Fact]
    public void A_loop_at_the_end_of_the_track_doesnt_hide_the_winner()
    {
        Begin(TrackLines.Of(new TrackLayout(new Vector3(0.5f, 0f, 6f), 90f).Add(PieceTable.RaceStart, PieceTable.Loop)), 3f);
        var solids = FindSolids();
        DriveUntil(eRacingModeStateID.PAYOFF);
        for (var seconds = 0f; seconds < 1f; seconds += Host.Step)
        {
            Drive(Host.Step);
            Assert.False(seconds > 0.25f && IsHidden(Car, solids), $"{seconds} s after the finish the car can't be seen.");
        }
    }

    [Fact]
    public void A_tree_behind_the_start_doesnt_hide_the_waiting_cars()
    {
        Open("RaceStart 5 5 90\nStraight 8 5 90\nHolographicTreePink 4 5 0", 1f, 1f);
        DriveUntil(eRacingModeStateID.COUNTDOWN);
        Frames(1);
        var tree = Stage.GridObjectManager.FreeformGridObjects.Find(
            static thing => thing.m_ItemID == "HolographicTreePink")!.m_TouchHandler.m_BoundsCollider.Bounds;
        foreach (var car in Stage.VehicleManager.Vehicles)
        {
            var eye = car.RaceCamera()!.m_MainCamera;
            Assert.InRange(
                eye.Near, eye.WorldToViewport(tree.Center.WithX(tree.Max.X)).Z, eye.WorldToViewport(car.VehicleBase.Transform.Position).Z - 0.3f);
        }
    }

    [Fact]
    public void A_ride_leaves_out_of_each_childs_picture_what_hides_its_car()
    {
        Begin(TrackLines.Of(new TrackLayout(new Vector3(0.5f, 0f, 6f), 90f).Add(PieceTable.RaceStart, PieceTable.Loop, PieceTable.Straight)), 3f, 2f);
        var roads = Race.ValidRacePath!.TracksInPath[1].GridObject.GetContainerGridObject().SceneObject.GetAllInChildren<MeshRenderer>()
            .FindAll(static part => part.SharedMaterial?.HasKeyword("EDGE_ON") == false &&
                part.SharedMaterial.Shader.Name == ShaderIDs.TRACK_SHADER_ID);
        Assert.True(
            roads.Count > 0 &&
                roads.TrueForAll(static road => Array.TrueForAll(road.SharedMaterials, static material => material!.HasKeyword("RIDE_ON"))));
        var seen = new Dictionary<Camera, Vector3>();
        Graphics.BeforeCamera += Note;
        Drive(0.1f);
        Graphics.BeforeCamera -= Note;
        foreach (var car in Stage.VehicleManager.Vehicles)
            Assert.True(Vector3.Distance(seen[car.RaceCamera()!.m_MainCamera], car.m_VehicleCameraAnchors.m_FollowParent.Position) < 0.2f);

        void Note(Camera camera)
        {
            var place = Graphics.Globals.GetVector("_CarInSight");
            seen[camera] = new Vector3(place.X, place.Y, place.Z);
        }
    }

    [Fact]
    public void Another_car_before_a_childs_own_turns_sheer_and_one_beside_it_doesnt()
    {
        Begin(
            TrackLines.Of(
                new TrackLayout(new Vector3(0.5f, 0f, 6f), 90f).Add(PieceTable.RaceStart, PieceTable.Loop, PieceTable.Curve, PieceTable.Straight)),
            4f, 3.9f);
        var cars = Stage.VehicleManager.Vehicles;
        var hides = 0;
        var leaves = 0;
        Graphics.BeforeCamera += Look;
        DriveUntil(() => cars.TrueForAll(static car => car.PlayerData!.RaceProgress.LapsCompleted > 0), "The cars didn't get through");
        Graphics.BeforeCamera -= Look;
        Assert.True(hides > 5 && leaves > 100, $"One car hid the other {hides} times, and left it in sight {leaves} times.");

        void Look(Camera camera)
        {
            if (cars.Find(car => car.RaceCamera()?.m_MainCamera == camera) is not { } own) return;
            Vector3 eye = camera.Transform.Position, way = MiddleOf(own) - eye, other = MiddleOf(cars.Find(car => car != own)!) - eye;
            var ahead = Vector3.Dot(other, way) / way.LengthSquared();
            var sheer = Graphics.Globals.GetVector("_CarInTheWay").W;
            var aside = Vector3.Distance(other, way * ahead);
            if (ahead is > 0.2f and < 0.9f && aside < 0.3f)
            {
                hides++;
                Assert.True(sheer > 0.5f, $"{own.PlayerID} can't see the car at {MiddleOf(own)}.");
            }
            else if (ahead > 1f || aside > 0.9f)
            {
                leaves++;
                Assert.True(sheer == 0f, $"{own.PlayerID} sees through a car that hides nothing.");
            }
        }

        static Vector3 MiddleOf(VehicleComponent car) => car.m_VehicleCameraAnchors.m_FollowParent.Position + Vector3.UnitY * 0.1f;
    }

    [Theory]
    [InlineData(1f)]
    [InlineData(1f, 1f)]
    public void As_the_cars_come_up_nothing_of_their_lifts_fades(params float[] tapsASecond)
    {
        Open(SampleTracks.Oval, tapsASecond);
        DriveUntil(eRacingModeStateID.INTRO);
        var lift = SceneObject.FindAll<StartPieceVehicleElevator>()[0];
        var spare = new Dictionary<Camera, float>();
        Graphics.BeforeCamera += Look;
        Drive(2f);
        Graphics.BeforeCamera -= Look;
        Assert.Equal(tapsASecond.Length, spare.Count);
        Assert.All(spare.Values, static tiles => Assert.InRange(tiles, 0f, 1f));

        void Look(Camera camera)
        {
            if (!Stage.VehicleManager.Vehicles.Exists(car => car.RaceCamera()?.m_MainCamera == camera)) return;
            var edge = camera.WorldToViewport(lift.Transform.TransformPoint(Vector3.UnitZ * 0.35f)).Z;
            spare[camera] = MathF.Min(spare.GetValueOrDefault(camera, 1f), edge - Graphics.Globals.GetVector("_CarInSight").W);
        }
    }

    private HashSet<MeshRenderer> FindSolids()
    {
        var solids = new HashSet<MeshRenderer>();
        foreach (var part in Race.ValidRacePath!.TracksInPath)
            solids.UnionWith(part.GridObject.GetContainerGridObject().SceneObject.GetAllInChildren<MeshRenderer>());
        solids.RemoveWhere(static shown => shown.Mesh is null || shown.SharedMaterial is not { RenderQueue: < FirstSheerQueue });
        return solids;
    }

    private static bool IsHidden(VehicleComponent car, HashSet<MeshRenderer> solids)
    {
        var middle = car.m_VehicleCameraAnchors.m_FollowParent;
        Vector3 eye = car.RaceCamera()!.m_MainCamera.Transform.Position, roof = middle.Position + middle.Up * 0.08f;
        foreach (var solid in solids)
            if (solid.Exists() && Crosses(solid.Mesh!, solid.Transform.InverseTransformPoint(eye), solid.Transform.InverseTransformPoint(roof)))
                return true;
        return false;
    }

    private static bool Crosses(Mesh mesh, Vector3 from, Vector3 to)
    {
        var corners = mesh.Triangles[0];
        for (var i = 0; i < corners.Length; i += 3)
        {
            Vector3 a = mesh.Vertices[corners[i]], b = mesh.Vertices[corners[i + 1]], c = mesh.Vertices[corners[i + 2]];
            var turn = IsAbove(from, to, a, b);
            if (IsAbove(from, a, b, c) != IsAbove(to, a, b, c) && IsAbove(from, to, b, c) == turn && IsAbove(from, to, c, a) == turn) return true;
        }

        return false;
    }

    private static bool IsAbove(Vector3 point, Vector3 a, Vector3 b, Vector3 c) => Vector3.Dot(point - a, Vector3.Cross(b - a, c - a)) > 0f;
}
