namespace Orvel.Configurations;

/// <summary>Adds a parameter to every question to the configuration server.</summary>
public interface IParameterProvider
{
    /// <summary>The parameter's name; none is sent while it is empty.</summary>
    string Key { get; }

    /// <summary>Goes into the address as it is, so it must be escaped already; none is sent while it is null.</summary>
    string? Value { get; }
}
