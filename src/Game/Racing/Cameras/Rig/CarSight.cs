namespace Orvel.Racing.Races;

/// <summary>Tells shaders where the car is that a race camera follows, so that a ride's road leaves out what would hide it.</summary>
internal sealed class CarSight(Camera camera, Transform car)
{
    private const string Place = "_CarInSight";

    public void Open()
    {
        Graphics.BeforeCamera -= Tell;
        Graphics.BeforeCamera += Tell;
    }

    public void Close()
    {
        Graphics.BeforeCamera -= Tell;
        Graphics.Globals.SetVector(Place, default);
    }

    private void Tell(Camera drawn)
    {
        if (drawn == camera && car.Exists()) Graphics.Globals.SetVector(Place, new Vector4(car.Position, 1f));
    }
}
