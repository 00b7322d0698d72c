using Orvel.Engine.UI;

namespace Orvel.SystemUi;

/// <summary>Lets the event system of its object begin with nothing selected.</summary>
public sealed class InitializeFirstSelected : Component
{
    protected override void OnCreate()
    {
        if (Get<EventSystem>() is not { } system) return;
        system.FirstSelected = null;
        system.Select(null);
    }
}
