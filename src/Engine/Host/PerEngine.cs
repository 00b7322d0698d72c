namespace Orvel.Engine;

/// <summary>
/// A static value that lives as long as the running engine: the next engine starts with a fresh one, so nothing leaks between tests.
/// </summary>
public sealed class PerEngine<T>(Func<T> make)
{
    private int _generation = -1;
    private T _value = default!;

    public T Value
    {
        get
        {
            if (_generation != GameEngine.Generation)
            {
                _generation = GameEngine.Generation;
                _value = make();
            }

            return _value;
        }
        set
        {
            _generation = GameEngine.Generation;
            _value = value;
        }
    }
}
