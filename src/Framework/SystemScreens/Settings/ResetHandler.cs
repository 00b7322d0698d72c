using Orvel.SystemUi;

namespace Orvel.Settings;

/// <summary>Runs its actions when the player has said that he means it.</summary>
public sealed class ResetHandler(params Action[] actions) : SettingsFunctionHandler(actions)
{
    public void ShowConfirmationPrompt()
    {
        var dialog = new DialogBuilder { IsLocalized = true, MessageText = "RESET_ALL_CONFIRM_MSG", CancelButtonText = "CANCEL_BUTTON_MSG", ConfirmButtonText = "CONFIRM_BUTTON_MSG" };
        dialog.Cancelled += DialogBuilder.TriggerClose;
        dialog.Confirmed += DialogBuilder.TriggerClose;
        dialog.Confirmed += InvokeActions;
        dialog.ShowDialog();
    }
}
