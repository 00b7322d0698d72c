namespace Orvel.Racing.Collection;

/// <summary>The slot of a car in one skin.</summary>
public sealed class CarTrayItemSlot : TrayItemSlot
{
    protected override (int X, int Y) GetShape(SceneObject visual) => (1, 1);
}
