namespace Orvel.Commands;

public interface ICommandInvoker
{
    /// <summary>True when there is something to undo.</summary>
    bool HasPrevious { get; }

    void Execute(ICommand command);

    /// <summary>Undoes the last command and answers it; null when there is none.</summary>
    ICommand? RevertPrevious();
}

/// <summary>Runs commands and remembers them, so that they can be undone in turn.</summary>
public sealed class CommandInvoker : ICommandInvoker
{
    private readonly Stack<ICommand> _previous = new();

    public bool HasPrevious => _previous.Count > 0;

    public void Execute(ICommand command)
    {
        ArgumentNullException.ThrowIfNull(command);
        command.Execute();
        _previous.Push(command);
    }

    public ICommand? RevertPrevious()
    {
        if (!_previous.TryPop(out var command)) return null;
        command.Revert();
        return command;
    }
}
