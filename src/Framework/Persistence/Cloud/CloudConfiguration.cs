using Orvel.Configurations;
using Orvel.Json;

namespace Orvel.Saving.Cloud;

/// <summary>Whether and where values are kept with the maker. Only the configuration server's word counts, so no copy is kept.</summary>
public sealed class CloudConfiguration : FilterableConfiguration
{
    public bool Enabled { get; private set; }

    /// <summary>A user without an account gets one.</summary>
    public bool DistributeNewIDs { get; private set; }

    /// <summary>Seconds between two uploads.</summary>
    public float BatchTime { get; private set; } = 30f;

    /// <summary>So many changes are uploaded at once.</summary>
    public int BatchLimit { get; private set; } = 5;

    /// <summary>The address of every request, whose path is "/live/login"; without one nothing is sent.</summary>
    public string TargetUrl { get; private set; } = "";

    public string StagingUrl { get; private set; } = "";

    /// <summary>The server's table of accounts.</summary>
    public string AccountTable { get; private set; } = "OrvelAccountIDs";

    public bool DebugLogging { get; private set; }

    protected override string Key => "CloudSaving";

    protected override bool IsCacheEnabled => false;

    protected override void LoadFromJsonFile(JsonFile document)
    {
        Enabled = document.GetBoolValue("Enabled");
        DistributeNewIDs = document.GetBoolValue("DistributeNewIDs");
        DebugLogging = document.GetBoolValue("DebugLogging");
        BatchTime = document.GetFloatValue("BatchTime", 30f);
        BatchLimit = document.GetIntValue("BatchLimit", 5);
        TargetUrl = document.GetStringValue("Url") ?? "";
        StagingUrl = document.GetStringValue("StagingUrl") ?? "";
        AccountTable = document.GetStringValue("AccountTable") ?? "OrvelAccountIDs";
    }
}
