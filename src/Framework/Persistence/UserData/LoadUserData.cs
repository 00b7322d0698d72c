using Orvel.Patterns.Singleton;

namespace Orvel.UserData;

/// <summary>Something known about the user, loaded at its first use.</summary>
public abstract class LoadUserData<T> : Singleton<T> where T : LoadUserData<T>, new()
{
    protected override void Initialize()
    {
        base.Initialize();
        LoadData();
    }

    protected virtual void LoadData()
    {
    }

    protected static string LoadString(string key) => UserDataManager.LoadString(key);
}
