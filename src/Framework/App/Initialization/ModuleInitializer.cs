using System.Diagnostics.CodeAnalysis;

namespace Orvel.Initialization;

/// <summary>A start-up module: one part of the framework that must be ready before the game starts.</summary>
public abstract partial class ModuleInitializer : ScriptableInitializer
{
    /// <summary>The modules that must have succeeded before; gaps are passed over.</summary>
    [Copied] public List<ModuleInitializer?> Dependencies = [];

    public override bool IsInitialized => base.IsInitialized && IsModuleInitialized();

    public virtual bool IsEnabled => true;

    /// <summary>The modules of a list that are not ready, in order.</summary>
    public static List<ModuleInitializer> GetUninitialized(IReadOnlyList<ModuleInitializer?>? modules)
    {
        var waiting = new List<ModuleInitializer>();
        foreach (var module in modules ?? [])
            if (module.Exists() && !module.IsInitialized) waiting.Add(module);
        return waiting;
    }

    public static bool IsInitializationComplete(IReadOnlyList<ModuleInitializer?>? modules) => GetUninitialized(modules).Count == 0;

    public static string[] GetTypeNames(IReadOnlyList<ModuleInitializer?> modules)
    {
        var names = new List<string>();
        foreach (var module in modules)
            if (module.Exists()) names.Add(module.GetType().Name);
        return [.. names];
    }

    public override void Initialize()
    {
        try
        {
            AttemptInitialization();
        }
        catch (Exception failure)
        {
            if (HaltOnFailure) Log.Exception(failure, this);
            else Log.Warning(failure.Message, this);
            OnFailure();
        }
    }

    /// <summary>Does the module's work and ends with <see cref="ScriptableInitializer.OnSuccess"/>, now or later, or throws.</summary>
    protected abstract void InitializeModule();

    /// <summary>The module's own test that what it brings is there.</summary>
    protected abstract bool IsModuleInitialized();

    private void AttemptInitialization()
    {
        var waiting = GetUninitialized(Dependencies);
        if (waiting.Count > 0) Fail($"Uninitialized dependencies ({string.Join(", ", GetTypeNames(waiting))}).");
        if (IsInitialized) OnSuccess();
        else if (!IsEnabled) Fail("Module is disabled.");
        else InitializeModule();
    }

    /// <summary>Ends a module that can't do its work, with an error that names it.</summary>
    [DoesNotReturn]
    protected void Fail(string? reason) =>
        throw new InvalidOperationException(string.IsNullOrEmpty(reason) ? GetType().Name : $"{GetType().Name}: {reason}");
}

/// <summary>A start-up module with settings, which it finds among those of the framework.</summary>
public abstract partial class ModuleInitializer<T> : ModuleInitializer where T : ModuleSettings, new()
{
    public T? Settings { get; private set; }

    public override bool IsEnabled => IsModuleEnabled(Settings, true);

    protected static bool IsModuleEnabled(ModuleSettings? settings, bool otherwise) => settings.Exists() ? settings.IsEnabled : otherwise;

    protected override void OnEnable()
    {
        base.OnEnable();
        Settings = FrameworkSettings.Instance.IfExists()?.Get<T>() ?? Create<T>();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Settings = null;
    }
}
