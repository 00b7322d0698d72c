using System.Collections;
using Orvel.Configurations;
using Orvel.Json;

namespace Orvel.Racing.Races;

/// <summary>The document behind <see cref="PlayerEvaluationConfiguration"/>.</summary>
public sealed partial class PlayerEvaluationDynamicConfiguration : DynamicConfiguration
{
    /// <summary>Who gets what the document says.</summary>
    public PlayerEvaluationConfiguration? Values { get; set; }

    protected override string Key => "PlayerEvaluationConfiguration";

    protected override void LoadFromJsonFile(JsonFile document)
    {
        if (document.GetObjectValue(Key) is IDictionary table) Values?.Read(table);
    }
}
