namespace Orvel.Settings;

/// <summary>What the app does when a function of the settings is used.</summary>
public class SettingsFunctionHandler(params Action[] actions)
{
    public Action? Actions { get; set; } = (Action?)Delegate.Combine(actions);

    public void InvokeActions() => Guard.Raise(Actions);
}
