using Orvel.Content.Boards;
using Orvel.Content.Effects;

namespace Orvel.Content.Tests.Pictures;

/// <summary>Sheets to look at: every ground with what grows on it, and every pooled effect a moment after it began.</summary>
internal static class BoardPictures
{
    public static void Grounds()
    {
        AddCamera(new Vector3(7f, 0f, 4.2f), 20f);
        var pool = new SceneObject("Pool").Add<TerrainPool>();
        pool.m_TerrainPoolData = Resources.Load<TerrainPoolData>("DataAssets/TerrainPoolData")!;
        for (var i = 0; i < GroundTable.All.Count * 9; i++)
        {
            var ground = GroundTable.All[i / 9];
            var column = i / 9 % 4 * 4 + i % 3;
            var row = i / 36 * 3 + i % 9 / 3;
            var tile = pool.GetClonedVisual(ground.Type)!;
            tile.Transform.Position = new Vector3(column, 0f, row);
            tile.GetAsset<MeshRenderer>()!.Mesh =
                pool.GetQuad(ground.Corner.X + column % ground.Cells.X, ground.Corner.Y + (11 - row) % ground.Cells.Y, ground.IsLiquid);
            if (i % 2 == 0)
                pool.GetRandomClonedDecoration(ground.Type)?.Transform.SetPositionAndRotation(
                    tile.Transform.Position, Rotations.AboutAxis(Vector3.UnitY, i * 50f));
        }
    }

    public static void Effects()
    {
        const float InterfaceUnit = 1f / 130f;
        AddCamera(new Vector3(7.5f, 0f, 4.5f), 23f);
        var provider = EffectPools.AddTo(new SceneObject("Stage").Transform);
        provider.Initialize();
        for (var i = 0; i < EffectPools.All.Count; i++)
        {
            var effect = provider.GetParticleSystem(EffectPools.All[i].Name)!;
            var isInterface = EffectPools.All[i].Layer == "UI";
            if (effect.m_UseSystemScale || effect is PowerSparkEffect)
                effect.SetParticleShape(new Vector3(isInterface ? 120f : 1.5f), 2f, isInterface);
            effect.Play(position: new Vector3(i % 7 * 2.5f, 0f, 8f - i / 7 * 2.5f), scale: new Vector3(isInterface ? InterfaceUnit : 1f));
        }
    }

    private static void AddCamera(Vector3 middle, float distance)
    {
        ZoomvaleContent.Register(GameEngine.Current);
        new SceneObject("Sun").Add<SunLight>().Transform.Euler = new Vector3(50f, 30f, 0f);
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.Euler = new Vector3(65f, 0f, 0f);
        camera.FieldOfView = 25f;
        camera.Clear = CameraClear.Color;
        camera.Background = Palette.Floor;
        camera.Transform.Position = middle - camera.Transform.Forward * distance;
    }
}
