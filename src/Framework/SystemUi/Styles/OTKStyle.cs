using Orvel.Attributes;
using Orvel.Patterns.Singleton;

namespace Orvel.SystemUi;

/// <summary>Holds the style of all screens that are given none.</summary>
[ResourcePath("UI/OTKStyle")]
public sealed partial class OTKStyle : ScriptableSingleton<OTKStyle>
{
    [Copied] public OTKStyleResource? Style { get; set; }
}
