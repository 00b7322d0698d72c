using System.Collections;
using System.Linq;

namespace Orvel.Settings;

/// <summary>The keys of a question and its answer, and the platforms that they are true for.</summary>
public sealed class QuestionAnswerPair(Hashtable table)
{
    public string Question { get; set; } = table["Question"] as string ?? "";

    public string Answer { get; set; } = table["Answer"] as string ?? "";

    public List<string> Platforms { get; set; } = [.. (table["Platforms"] as ArrayList ?? []).OfType<string>().Where(static name => name.Length > 0)];
}
