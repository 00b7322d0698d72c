using Orvel.Advertising.Debugging;
using Orvel.Engine.UI;

namespace Orvel.OrvelNetwork;

/// <summary>The network's panel for developers. Its menu starts hidden.</summary>
public sealed partial class ONDebug : Behaviour
{
    [Copied] public SceneObject? m_DebugMenu;
    [Copied] public Button? m_OpenMenuButton, m_CloseMenuButton, m_RemoveUUIDKeyChain, m_ToggleAdvertisementHelperConsole;
    [Copied] public Label? m_UUIDKeyChain;

    protected override void OnCreate()
    {
        m_DebugMenu?.SetActive(false);
        m_ToggleAdvertisementHelperConsole?.Clicked += static () => AdvertisementConsole.SetToggleButtonVisibility(true);
    }
}

/// <summary>Marks the panel's buttons for the cloud.</summary>
public sealed class ONCloudStorageDebugButtons : Component;
