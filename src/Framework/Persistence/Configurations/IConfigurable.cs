namespace Orvel.Configurations;

/// <summary>A component that is given its configuration by its owner.</summary>
public interface IConfigurable<T>
{
    T Configuration { get; set; }
}

/// <summary>Marks configurations whose document is written by hand.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class IgnoreJsonCreationAttribute : Attribute;
