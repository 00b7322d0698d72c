namespace Orvel.Audio.Interop;

/// <summary>Controls the sound output of phones. Does nothing on a desktop, where the system controls it.</summary>
public static class NativeAudio
{
    public static void Init()
    {
    }

    public static void Close()
    {
    }

    public static void ForceSpeaker()
    {
    }

    public static void SetRingSilentSwitch(bool enable)
    {
    }

    public static bool AreHeadphonesPluggedIn() => false;
}
