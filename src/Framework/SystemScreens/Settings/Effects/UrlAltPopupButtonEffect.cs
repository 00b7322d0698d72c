using Orvel.SystemUi;

namespace Orvel.Settings;

/// <summary>Opens a page; where there is none, it shows the text that ships with the app, which needs neither the internet nor a gate.</summary>
public abstract partial class UrlAltPopupButtonEffect : OpenUrlButtonEffect
{
    [Copied] public bool IsMessageTextScrollable = true;

    protected virtual string Title => "";

    protected virtual string Text => "";

    public void OpenAlternatePopup()
    {
        var dialog = new DialogBuilder { TitleText = Title, ConfirmButtonText = OTKText.GetLocalizedText("CONFIRM_BUTTON_MSG", "OK") };
        (dialog.MessageText, dialog.ScrollMessageText) = IsMessageTextScrollable ? ("", Text) : (Text, "");
        dialog.Confirmed += DialogBuilder.TriggerClose;
        dialog.ShowDialog();
    }

    protected override void OnButtonReleased(IOTKButton button)
    {
        if (Url.Length == 0 && Text.Length > 0) OpenAlternatePopup();
        else base.OnButtonReleased(button);
    }
}

public sealed class PrivacyPolicyButtonEffect : UrlAltPopupButtonEffect
{
    protected override string Title => Configuration?.PrivacyPolicyTitle ?? "";

    protected override string Text => Configuration?.PrivacyPolicy ?? "";
}

public sealed class UserAgreementButtonEffect : UrlAltPopupButtonEffect
{
    protected override string Title => Configuration?.UserAgreementTitle ?? "";

    protected override string Text => Configuration?.UserAgreement ?? "";
}
