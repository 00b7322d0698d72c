using System.Collections;
using System.Text;
using Orvel.Configurations;
using Orvel.Json;

namespace Orvel.Settings;

/// <summary>The credits, as one text.</summary>
public sealed class CreditsConfiguration : FilterableConfiguration
{
    public string Content { get; private set; } = "";

    protected override string Key => "Credits";

    public static void Parse(StringBuilder text, IEnumerable<CreditsNode> nodes)
    {
        foreach (var node in nodes)
        {
            if (node.Name.Length > 0) text.Append(node.Name).Append(node.Children.Count > 0 ? "\n\n" : "\n");
            foreach (var entry in node.Entries) text.Append(entry).Append('\n');
            Parse(text, node.Children);
            text.Append('\n');
        }
    }

    protected override void LoadFromJsonFile(JsonFile document)
    {
        if (document.Values["Credits"] is not ArrayList nodes) return;
        var text = new StringBuilder();
        Parse(text, CreditsNode.ReadAll(nodes));
        Content = text.ToString();
    }
}
