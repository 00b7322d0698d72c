namespace Orvel.Settings;

/// <summary>A part of the settings that their view tells of the configuration.</summary>
public interface ISettingsConfigurable
{
    SettingsConfiguration? Configuration { set; }
}
