using System.Linq;

namespace Orvel.UI;

/// <inheritdoc cref="IUIService"/>
public sealed class UIService : IUIService, IDisposable
{
    private readonly List<IUIElement> _elements = [];
    private readonly Dictionary<string, IScreenSpaceReservation> _screenSpaceReservations = new(StringComparer.OrdinalIgnoreCase);

    public void Add(IUIElement element) => _elements.Add(element ?? throw new ArgumentNullException(nameof(element)));

    public void Remove(IUIElement element) => _elements.Remove(element ?? throw new ArgumentNullException(nameof(element)));

    public IUIElement? Get(string id)
    {
        ArgumentNullException.ThrowIfNull(id);
        return _elements.Find(element => string.Equals(element.ID, id, StringComparison.OrdinalIgnoreCase));
    }

    public List<IUIElement> GetAllRegisteredElements() => [.. _elements];

    public void Show(IUIElement element) => (element ?? throw new ArgumentNullException(nameof(element))).Show();

    public void Show(IEnumerable<IUIElement> elements)
    {
        ArgumentNullException.ThrowIfNull(elements);
        foreach (var element in elements) Show(element);
    }

    public void ShowAll() => Show(GetAllRegisteredElements());

    public void Hide(IUIElement element) => (element ?? throw new ArgumentNullException(nameof(element))).Hide();

    public void Hide(IEnumerable<IUIElement> elements)
    {
        ArgumentNullException.ThrowIfNull(elements);
        foreach (var element in elements) Hide(element);
    }

    public void HideAll() => Hide(GetAllRegisteredElements());

    public void HideAllExcept(IEnumerable<IUIElement> exceptions)
    {
        ArgumentNullException.ThrowIfNull(exceptions);
        Hide(GetAllRegisteredElements().Except(exceptions));
    }

    public void Add(IScreenSpaceReservation reservation) => _screenSpaceReservations.Add(IdOf(reservation), reservation);

    public void Remove(IScreenSpaceReservation reservation) => _screenSpaceReservations.Remove(IdOf(reservation));

    public IReadOnlyCollection<IScreenSpaceReservation> GetScreenSpaceReservations() => _screenSpaceReservations.Values;

    /// <summary>Replaces the reservation with the same id. Returns false when there is none.</summary>
    public bool RefreshOccupiedSpace(IScreenSpaceReservation reservation)
    {
        if (!_screenSpaceReservations.ContainsKey(IdOf(reservation))) return false;
        _screenSpaceReservations[reservation.ID] = reservation;
        return true;
    }

    public void Dispose()
    {
        _elements.Clear();
        _screenSpaceReservations.Clear();
    }

    private static string IdOf(IScreenSpaceReservation reservation) => (reservation ?? throw new ArgumentNullException(nameof(reservation))).ID;
}
