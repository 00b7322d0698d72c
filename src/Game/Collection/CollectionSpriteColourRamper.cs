namespace Orvel.Racing.Collection;

/// <summary>Colours the sprites of a row or slot with the collection's ramp.</summary>
public sealed class CollectionSpriteColourRamper : SpriteColourRamper
{
    public void Initialize(SceneObject target) => Initialize(target, CollectionHelper.SharedMaterials, CollectionHelper.ColourRamp);
}
