namespace Orvel.SystemUi;

/// <summary>Base class for components that show a dialog when the operating system requests it.</summary>
public class NativeListener : Behaviour
{
    /// <summary>Makes a listener on an object that is named after its type, by which the system finds it.</summary>
    public static T RegisterListener<T>() where T : NativeListener, new() => new SceneObject(typeof(T).Name).Add<T>();

    protected static void BuildDialogBox(string confirmKey, string messageKey)
    {
        var dialog = new DialogBuilder { IsLocalized = true, ConfirmButtonText = confirmKey, MessageText = messageKey };
        dialog.Confirmed += DialogBuilder.TriggerClose;
        dialog.ShowDialog();
    }
}
