using System.Linq;
using Orvel.Content.Models;
using Orvel.Content.Pieces;
using Orvel.Content.Roads;
using Orvel.Content.Templates;
using Orvel.Content.Tracks;
using Orvel.Gameplay.Tracks;
using static Orvel.Content.Pieces.PieceTable;

namespace Orvel.Content.Films;

/// <summary>With this the very first start begins: a track falls out of the sky, two cars race over it, and the game tells its name.</summary>
internal static class OpeningFilm
{
    public const float Seconds = 7.2f;

    private const float Enter = 1.5f, Jump = 3.4f, Land = 4.6f, Stop = 5.7f, Name = 5.2f;

    // Shares of the cars' way: the end of the ramp, the road behind the gap, and just before the road's end.
    private const float RampEnd = 0.61f, Landing = 0.74f, Rest = 0.985f;

    public static void Build(FilmSet set)
    {
        var light = set.Root.SceneObject.Add<ShowLight>();
        light.Stadium = Resources.Load<Stadium>(StadiumLoader.StadiumPath)!.Clone(set.Root);
        light.Ambience = set.Root.SceneObject.Add<SkyBoxAmbienceHandler>();
        var track = new TrackLayout(new Vector3(-8.5f, 0f, 0f), 90f).Add(Straight, Loop, StuntRamp).Skip(2).Add(Straight, Straight);
        LayTrack(set, track);
        var way = WayOver(track);
        AddCar(set, way, nameof(eVehicleID.Razazi), 0f, -0.2f);
        AddCar(set, way, nameof(eVehicleID.Dizu), 0.16f, 0.2f);
        AddName(set, AddCamera(set).Transform);
    }

    private static void LayTrack(FilmSet set, TrackLayout track)
    {
        for (var i = 0; i < track.Pieces.Count; i++)
        {
            var (piece, middle, turn, _) = track.Pieces[i];
            var name = $"Piece{i}";
            var falls = 0.1f + i * 0.2f;
            set.Put(name, PieceLooks.Build(piece, TrackDefinition.Mid), middle, turn);
            set.Clip.Move(name, (falls, middle.X, 6f, middle.Z), (falls + 0.5f, middle.X, 0f, middle.Z, Ease.OutBounce))
                .Switch(name, (0f, false), (falls, true));
        }
    }

    private static void AddCar(FilmSet set, List<RoadPlace> way, string id, float later, float lane)
    {
        var driver = set.Put(id, CarModels.Build(id)).SceneObject.Add<FilmDriver>();
        driver.Way = way;
        driver.Lane = lane;
        // Time nearly stands still over the gap.
        driver.Drive = new KeyCurve((Enter + later, 0f), (Jump + later, RampEnd), (Land + later, Landing), (Stop + later, Rest - later / 4f));
    }

    private static Camera AddCamera(FilmSet set)
    {
        var camera = set.AddCamera(Vector3.Zero, Vector3.UnitZ, Palette.Night);
        camera.Far = 90f;
        camera.FieldOfView = 40f;
        camera.SceneObject.Add<FilmCamera>().Shots =
        [
            new(0f, 1.5f, new(-7f, 1.5f, -5f), new(-5.5f, 1.5f, 0f), new(0.5f, 2.3f, -7f), new(-0.5f, 1.3f, 0f)),
            new(Enter, 1.9f, new(-8.5f, 1.3f, -2.6f), new(-5f, 0.9f, 0f), new(-2.6f, 1.6f, -4.4f), new(0f, 1.4f, 0f)),
            new(Jump, 1.2f, new(3.7f, 0.75f, -1.5f), new(1f, 1.7f, 0f), new(4.3f, 0.8f, -1.5f), new(2.3f, 1.6f, 0f)),
            new(Land, 1f, new(11f, 1.4f, 0f), new(6f, 0.9f, 0f), new(10.1f, 1.1f, 0f), new(8f, 1.05f, 0f)),
        ];
        return camera;
    }

    private static void AddName(FilmSet set, Transform camera)
    {
        var name = set.Put("Name", new SceneObject("Letters"), new Vector3(0f, 0.5f, 2.2f), parent: camera);
        Logo.Add("Logo", 0.42f, name);
        set.Clip.Scale("Name", (0f, 0f), (Name, 0f), (Name + 0.45f, 1f, Ease.OutBack));
        set.AddStars("Star", Name + 0.1f, new Vector3(0f, 0.5f, 2f), 1.3f, camera);
    }

    private static List<RoadPlace> WayOver(TrackLayout track)
    {
        const int Steps = 60;
        var way = new List<RoadPlace>();
        foreach (var (piece, middle, turn, _) in track.Pieces)
        {
            var rotation = Rotations.FromEuler(0f, turn, 0f);
            var road = piece.Road.Sample(Steps)
                .Select(place => new RoadPlace(middle + rotation.Rotate(place.Position), rotation * place.Rotation)).ToList();
            if (way.Count > 0 && road[0].Position.Y < way[^1].Position.Y - 0.1f) Fly(way, road[0]);
            way.AddRange(road);
        }

        return way;
    }

    // With a somersault.
    private static void Fly(List<RoadPlace> way, RoadPlace landing)
    {
        const int Steps = 40;
        const float Height = 1.1f;
        var leaving = way[^1];
        for (var i = 1; i < Steps; i++)
        {
            var share = (float)i / Steps;
            var place = Vector3.Lerp(leaving.Position, landing.Position, share) + Vector3.UnitY * (Height * 4f * share * (1f - share));
            way.Add(new RoadPlace(place, landing.Rotation * Rotations.FromEuler(-360f * share, 0f, 0f)));
        }
    }
}
