using Orvel.Patterns.Observer;

namespace Orvel.UI.Components;

/// <summary>A button's tests for observers, as functions that can be passed about.</summary>
public static class UIButtonExtensions
{
    public static bool IsDown(this UIButton button, ISubject subject, object? args) => button.IsDown(subject, args);

    public static bool IsUp(this UIButton button, ISubject subject, object? args) => button.IsUp(subject, args);

    public static bool IsCanceled(this UIButton button, ISubject subject, object? args) => button.IsCanceled(subject, args);

    public static bool IsFired(this UIButton button, ISubject subject, object? args) => button.IsFired(subject, args);
}
