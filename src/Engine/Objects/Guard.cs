namespace Orvel.Engine;

/// <summary>Runs callbacks so that one that fails is logged and does not stop the others.</summary>
internal static class Guard
{
    public static void Call<T>(T target, Action<T> callback) where T : class
    {
        try
        {
            callback(target);
        }
        catch (Exception failure)
        {
            Log.Exception(failure, target);
        }
    }
}
