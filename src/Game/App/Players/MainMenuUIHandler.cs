namespace Orvel.Racing.Menu;

/// <summary>A part of the menu's interface, which the menu's states show and hide.</summary>
public abstract partial class MainMenuUIHandler : Behaviour
{
    /// <summary>The menu's machine; none where another screen borrows the part.</summary>
    protected MachineContext? m_MainMenuContext;

    public virtual void Initialize(MachineContext? mainMenuContext) => m_MainMenuContext = mainMenuContext;

    public virtual void CleanUp() => m_MainMenuContext = null;

    public abstract void Show(bool snap);

    public abstract void Hide(bool snap);

    /// <summary>Another track has come to the front.</summary>
    public virtual void UpdateCenteredStageData(StageData? stageData)
    {
    }
}
