namespace Orvel.Configurations;

/// <summary>A configuration whose document can say other values for some devices.</summary>
public abstract partial class FilterableConfiguration : DynamicConfiguration;
