namespace Orvel.Commands;

/// <summary>Sets a value of a receiver and brings back the one that was there.</summary>
public abstract class SetValueCommand<TReceiver, TValue> : ICommand, IDisposable where TReceiver : class
{
    private TReceiver? _receiver;
    private TValue? _nextValue;
    private TValue? _previousValue;

    protected SetValueCommand(TReceiver receiver, TValue value)
    {
        ArgumentNullException.ThrowIfNull(receiver);
        _receiver = receiver;
        _nextValue = value;
    }

    private TReceiver Receiver => _receiver ?? throw new ObjectDisposedException(GetType().Name);

    public void Execute()
    {
        _previousValue = GetValue(Receiver);
        SetValue(Receiver, _nextValue!);
    }

    public void Revert() => SetValue(Receiver, _previousValue!);

    /// <summary>Lets go of the receiver and the value.</summary>
    public virtual void Dispose()
    {
        _receiver = null;
        _nextValue = default;
        GC.SuppressFinalize(this);
    }

    protected abstract TValue GetValue(TReceiver receiver);

    protected abstract void SetValue(TReceiver receiver, TValue value);
}
