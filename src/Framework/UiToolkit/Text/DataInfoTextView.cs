using System.Globalization;

namespace Orvel.UI.Components.Text;

/// <summary>Shows a value on a text mesh. Kinds of values that need more than their plain form override how they are written.</summary>
public abstract partial class DataInfoTextView : Component
{
    [Copied] public TextMesh? TextMesh;

    public virtual void UpdateView(int data) => Show(FormatData(data));

    public virtual void UpdateView(string data) => Show(FormatData(data));

    public virtual void UpdateView(float data) => Show(FormatData(data));

    protected virtual string FormatData(int data) => data.ToString(CultureInfo.InvariantCulture);

    protected virtual string FormatData(string data) => data;

    protected virtual string FormatData(float data) => data.ToString(CultureInfo.InvariantCulture);

    private void Show(string text)
    {
        if (TextMesh.Exists()) TextMesh.Text = text;
    }
}
