namespace Orvel.Platforms.Android;

/// <summary>The back button: Escape on a keyboard.</summary>
public sealed class BackButton : Behaviour, IButton
{
    public event Action? Pressed;

    public event Action? Released;

    /// <summary>Off, neither the key nor a call raises anything.</summary>
    public bool IsEnabled { get; set; } = true;

    /// <summary>Makes the button; it stays for the whole run.</summary>
    public static BackButton Create()
    {
        var home = new SceneObject(nameof(BackButton));
        home.KeepAcrossScenes();
        return home.Add<BackButton>();
    }

    public void Press()
    {
        if (IsEnabled) Guard.Raise(Pressed);
    }

    public void Release()
    {
        if (IsEnabled) Guard.Raise(Released);
    }

    protected override void OnFrame()
    {
        if (Keys.WentDown(Key.Escape)) Press();
        else if (Keys.WentUp(Key.Escape)) Release();
    }
}
