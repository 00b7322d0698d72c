using System.Xml;

namespace Orvel.Projects;

/// <summary>The file in which a library states its version.</summary>
public sealed class VersionXmlFile
{
    private readonly XmlDocument _document = new();
    private XmlElement? _moduleNode;

    public string? Name
    {
        get => Get(Keys.Attributes.Name);
        set => Set(Keys.Attributes.Name, value);
    }

    public string? Version
    {
        get => Get(Keys.Attributes.Version);
        set => Set(Keys.Attributes.Version, value);
    }

    public string? SdkVersion
    {
        get => Get(Keys.Attributes.SDKVersion);
        set => Set(Keys.Attributes.SDKVersion, value);
    }

    private XmlElement Module => _moduleNode ?? throw new ArgumentNullException(nameof(Module), "Load a file with a module element first.");

    public void Load(string filePath)
    {
        using var reader = XmlReader.Create(filePath);
        _document.Load(reader);
        _moduleNode = _document[Keys.Nodes.Module];
    }

    /// <summary>Null when the attribute is absent.</summary>
    private string? Get(string attribute) => Module.GetAttributeNode(attribute)?.Value;

    /// <summary>Changes an existing attribute; never adds one.</summary>
    private void Set(string attribute, string? value)
    {
        if (Module.GetAttributeNode(attribute) is { } node) node.Value = value;
    }

    /// <summary>The names of the file's elements and attributes.</summary>
    public static class Keys
    {
        public static class Attributes
        {
            public const string Name = "name";
            public const string Version = "version";
            public const string SDKVersion = "sdk_version";
        }

        public static class Nodes
        {
            public const string Module = "module";
            public const string Dependencies = "dependencies";
            public const string Defines = "defines";
            public const string ScriptingDefine = "scriptingDefine";
            public const string Notes = "notes";
        }
    }
}
