using Orvel.Patterns.Singleton;

namespace Orvel.Saving;

/// <summary>Keeps the player's values.</summary>
public sealed partial class SaveManager : SingletonComponent<SaveManager>
{
    /// <summary>Sends the values off that a platform's own store would keep; there is none here.</summary>
    public void PushCloudValues()
    {
    }
}
