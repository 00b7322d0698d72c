using Orvel.Engine.UI;

namespace Orvel.SystemUi;

/// <summary>Links the controls on its object and below it to each other, for the arrow keys.</summary>
public sealed class NavigationGroup : Component
{
    private readonly List<Selectable> _selectables = [];

    /// <summary>Inactive ones included.</summary>
    public IReadOnlyList<Selectable> Selectables => _selectables;

    public void UpdateChildSelectables()
    {
        _selectables.Clear();
        SceneObject.GetAllInChildren(_selectables, true);
    }

    public void UpdateNavigationLinks()
    {
        UpdateChildSelectables();
        foreach (var control in _selectables)
        {
            if (control.Navigation.Mode == NavigationMode.None) continue;
            control.Navigation = new Navigation
            {
                Mode = NavigationMode.Explicit,
                Up = control.FindSelectableOnUp(_selectables),
                Down = control.FindSelectableOnDown(_selectables),
                Left = control.FindSelectableOnLeft(_selectables),
                Right = control.FindSelectableOnRight(_selectables),
            };
        }
    }

    protected override void OnCreate() => UpdateChildSelectables();
}
