namespace Orvel.Initialization;

/// <summary>The game's own bootstrap; it runs when all modules are through.</summary>
public abstract partial class GameInitializer : ScriptableInitializer
{
    public override void Initialize()
    {
        try
        {
            InitializeGame();
            OnSuccess();
        }
        catch
        {
            OnFailure();
            throw;
        }
    }

    protected abstract void InitializeGame();
}
