namespace Orvel.UI;

/// <summary>Knows which parts of the screen are taken. There may be none.</summary>
public interface IUIService
{
    void Add(IScreenSpaceReservation reservation);

    void Remove(IScreenSpaceReservation reservation);

    IReadOnlyCollection<IScreenSpaceReservation> GetScreenSpaceReservations();
}

/// <summary>A part of the screen that others keep clear of.</summary>
public interface IScreenSpaceReservation
{
    /// <summary>In units of the interface camera's world.</summary>
    Rect Area { get; }

    string ID { get; }
}
