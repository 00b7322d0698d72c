namespace Orvel.Commands;

/// <summary>Something that can be done and undone.</summary>
public interface ICommand
{
    void Execute();

    void Revert();
}

/// <summary>A command that tells when it is done, which may be later.</summary>
public interface IAsyncCommand : ICommand
{
    event Action<IAsyncCommand>? Executed;

    event Action<IAsyncCommand>? Reverted;
}
