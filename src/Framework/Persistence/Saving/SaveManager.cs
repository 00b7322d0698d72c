using Orvel.Patterns.Singleton;
using Orvel.Saving.Analytics;

namespace Orvel.Saving;

/// <summary>
/// Keeps every value that outlives the program, by key: in the preferences, or in a signed file when the key was declared secure. What is saved as
/// one type is read as that type.
/// </summary>
// Last to hear of a pause and of the end: others save when they hear of them.
[FrameRank(2000)]
public sealed partial class SaveManager : SingletonComponent<SaveManager>
{
    private readonly Queue<(string Key, object? Value)> _saveQueue = [];

    /// <summary>Where a store of the system's own would attach; nothing is sent to it.</summary>
    public CloudStorage CloudStorage { get; } = new(new DefaultCloudStorageService());

    /// <summary>True until telemetry has noted the first start of this installation.</summary>
    public bool IsFirstLaunch => Load("FirstLaunch", 1) > 0;

    /// <summary>Whether the system keeps a copy of the values elsewhere; a desktop doesn't.</summary>
    public bool IsCloudEnabled => SaveManagerTelemetry.CloudEnabled;

    /// <summary>Saves a whole number, float, flag or text in one of the next frames, one value a frame. For any thread.</summary>
    public void SaveThreadSafe(string key, object? value)
    {
        lock (_saveQueue) _saveQueue.Enqueue((key, value));
    }

    /// <summary>Called after changes of screen; no platform store takes copies here.</summary>
    public void PushCloudValues()
    {
    }

    public void SyncCloudService()
    {
    }

    public void DebugClearCloudStorage()
    {
    }

    /// <summary>Forgets everything that lies in the preferences.</summary>
    public void Reset()
    {
        Preferences.DeleteAll();
        Load();
    }

    /// <summary>Lets go of the secure file without writing it.</summary>
    public override void Clear()
    {
        base.Clear();
        _secureKeys.Clear();
        _secureSaveFile = null;
    }

    protected override void Initialize()
    {
        base.Initialize();
        Load();
    }

    protected override void OnFrame() => WaitForSaves();

    protected override void OnAppPause(bool paused)
    {
        if (paused) SaveAll();
    }

    protected override void OnAppQuit() => SaveAll();

    // What still waits for its frame would be lost.
    private void SaveAll()
    {
        while (WaitForSaves())
        {
        }

        Save();
    }

    /// <summary>Saves the next value that another thread handed in; false when there was none.</summary>
    private bool WaitForSaves()
    {
        (string Key, object? Value) next;
        lock (_saveQueue)
            if (!_saveQueue.TryDequeue(out next)) return false;
        switch (next.Value)
        {
            case int number:
                Save(next.Key, number);
                break;
            case float number:
                Save(next.Key, number);
                break;
            case bool flag:
                Save(next.Key, flag);
                break;
            case string text:
                Save(next.Key, text);
                break;
        }

        return true;
    }
}
