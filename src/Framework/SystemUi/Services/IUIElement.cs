namespace Orvel.UI;

/// <summary>A part of a screen that comes and goes.</summary>
public interface IUIElement : IShowable, IHideable
{
    string ID { get; }
}

public interface IShowable
{
    /// <summary>Raised when it has come.</summary>
    event Action<IShowable>? Shown;

    void Show();
}

public interface IHideable
{
    /// <summary>Raised when it has gone.</summary>
    event Action<IHideable>? Hidden;

    void Hide();
}
