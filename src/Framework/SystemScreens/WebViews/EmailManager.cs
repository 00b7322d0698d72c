namespace Orvel.WebViews;

/// <summary>Starts a letter in the system's mail program, which takes receivers, subject and text but no attachment. Put a gate before it.</summary>
public static class EmailManager
{
    public static void SendEmail(
        string receivers, string subject, string body, bool hasAttachment = false,
        string attachmentPath = "", string attachmentName = "", string attachmentMimeType = "",
        bool isHtml = false) =>
        Plugins.Call("com.orvel.email.SharingManager", "SendEmail", receivers, subject,
            body, hasAttachment, attachmentPath, attachmentName, attachmentMimeType, isHtml);
}
