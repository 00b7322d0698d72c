namespace Orvel.Audio.Interop;

/// <summary>What phones let a program do with their sound; a desktop leaves all of it to the system.</summary>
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
