namespace Orvel.Engine;

/// <summary>A built-in text: a table, a configuration, a shader.</summary>
public sealed class TextAsset(string name, string text) : EngineObject
{
    public override string Name { get; set; } = name;

    public string Text { get; } = text;
}
