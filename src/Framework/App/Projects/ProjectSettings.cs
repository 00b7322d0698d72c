using Orvel.Initialization;

namespace Orvel.Projects;

public interface IProjectSettings
{
    /// <summary>The few letters by which the maker's network knows the program.</summary>
    string ProjectShortCode { get; }
}

[Record]
public sealed partial class ProjectSettings : IProjectSettings
{
    public string ProjectShortCode { get; set; } = "";
}

/// <summary>The project's entry in the framework settings.</summary>
public sealed partial class ProjectSettingsAsset : ModuleSettings, IProjectSettings
{
    [Copied] public ProjectSettings Settings = new();

    public string ProjectShortCode => Settings.ProjectShortCode;
}

/// <summary>The settings of the running project.</summary>
public static class OrvelProjectSettings
{
    /// <summary>Empty when the framework settings say nothing about the project.</summary>
    public static string ProjectShortCode => Settings?.ProjectShortCode ?? "";

    private static ProjectSettingsAsset? Settings => FrameworkSettings.Instance?.Get<ProjectSettingsAsset>();
}
