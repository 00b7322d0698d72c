using Orvel.Content.Assets;
using Orvel.Content.Boards;
using Orvel.Content.Materials;

namespace Orvel.Content.Tests.Boards;

/// <summary>A decoration whose outline is known exactly: a box of 0.6 with a lid, so that its surfaces lie over each other.</summary>
internal static class TestCrate
{
    public const string Id = "TestCrate";
    public const int Limit = 3;

    private const float Side = 0.6f;

    public static void Register(ResourceStore resources)
    {
        resources.RegisterVisual("Visuals/" + Id, static () =>
        {
            var model = new ModelBuilder(ToyMaterials.Toy);
            model.Box(Side, Side / 2f, Side).Standing().Repeat(2, 0f, Side / 2f, 0f);
            return model.Build(Id);
        });
        resources.RegisterTemplate(AssetMaps.GridObjects + Id, static () =>
        {
            var crate = GridObjectTemplates.FreeForm(Id, new Vector3(Side));
            crate.m_GridObjectAttributes.m_MaxInstances = Limit;
            crate.Attach<Decoration>("Look").m_AssetLink = TieredAssetLink.To("Visuals/" + Id);
            crate.AddOverlapCheck(new Vector3(Side));
            return crate.SceneObject;
        });
    }
}
