namespace Orvel.Initialization;

/// <summary>What content sets for one start-up module.</summary>
public partial class ModuleSettings : DataAsset
{
    /// <summary>Off keeps the module from starting.</summary>
    [Copied] public bool IsEnabled = true;
}

/// <summary>Settings of a module that differs between the systems that the program runs on.</summary>
public partial class PlatformSpecificModuleSettings : ModuleSettings;
