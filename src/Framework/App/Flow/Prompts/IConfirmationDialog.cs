namespace Orvel.Flow.Prompts;

/// <summary>A question that can be opened; the answer is the dialog's own business.</summary>
public interface IConfirmationDialog
{
    void Show();
}
