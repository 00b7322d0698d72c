using Orvel.Patterns.Singleton;

namespace Orvel.Racing.Rendering;

/// <summary>Answers every question about how much this machine has to draw. The answers stand in a <see cref="TierMatrix"/>.</summary>
public sealed partial class TierManager : SingletonComponent<TierManager>
{
    public const string LogTag = "Tiers";
    public const string MatrixPath = "DataAssets/TierMatrix";
    public const string NO_DEVICE_ERROR_FORMAT = "Device \"{0}\" does not have any performance scores!";
    public const string APPLY_SETTINGS_FORMAT = "Applying tier settings for device \"{0}\" with 3DMark:{1} and MemMark:{2}";

    /// <summary>The quality levels; without one, those under <see cref="MatrixPath"/>.</summary>
    [Copied] public TierMatrix? m_BenchmarkSettings;

    private int m_Device3DMark = int.MaxValue;
    private int m_DeviceMemMark = int.MaxValue;
    private TierMatrix m_CurrentSettings = null!;

    public bool BloomOn => m_CurrentSettings.BloomOn(m_Device3DMark, m_DeviceMemMark);

    /// <summary>−1 for no limit.</summary>
    public int MaxDecorations => m_CurrentSettings.MaxDecorations(m_Device3DMark, m_DeviceMemMark);

    /// <summary>−1 for no limit.</summary>
    public int MaxGridObjectInstanceMultiplier => m_CurrentSettings.MaxGridObjectInstanceMultiplier(m_Device3DMark, m_DeviceMemMark);

    public bool HighEndDecorationDetailsOn => m_CurrentSettings.HighEndDecorationDetailsOn(m_Device3DMark, m_DeviceMemMark);

    public bool BenchmarkRequired => Benchmark is { HasCompletedBenchmark: false };

    public int CurrentTier => Benchmark?.BenchmarkIndex ?? m_Device3DMark;

    public int NumBenchmarkLevels => Benchmark?.GetMaxMarks() + 1 ?? 0;

    private TierMatrixBenchmark? Benchmark => m_CurrentSettings as TierMatrixBenchmark;

    protected override void Initialize()
    {
        base.Initialize();
        m_CurrentSettings = m_BenchmarkSettings ?? Resources.Load<TierMatrix>(MatrixPath) ?? new TierMatrix();
        m_CurrentSettings.Initialize();
        SetCurrentTier();
    }

    public List<MeshSetting.sTierDefinition>? GetBuilderModeMeshDefinitions() =>
        m_CurrentSettings.GetBuilderModeMeshDefinitions(m_Device3DMark, m_DeviceMemMark);

    public List<MeshSetting.sTierDefinition>? GetRacingMeshDefinitions() =>
        m_CurrentSettings.GetRacingMeshDefinitions(m_Device3DMark, m_DeviceMemMark);

    public void OnRacingCamerasCreated(int numRacingCams) => m_CurrentSettings.ApplyResolution(m_Device3DMark, m_DeviceMemMark, numRacingCams, false);

    public void OnRacingCamerasDestroyed() => InitializeResolution(false);

    public void InitializeResolution(bool goingIntoSettings) =>
        m_CurrentSettings.ApplyResolution(m_Device3DMark, m_DeviceMemMark, 0, goingIntoSettings);

    /// <summary>Notes that the present level has passed and applies the next; false when there is none.</summary>
    public bool IncrementBenchmarkLevel() => Benchmark?.IncrementBenchmarkLevel() ?? false;

    /// <summary>The frames a second that the present level must reach; −1 for any.</summary>
    public float GetBenchmarkFramerate() => Benchmark?.GetBenchmarkFramerate() ?? -1f;

    public void OnBenchmarkComplete() => Benchmark?.OnBenchmarkComplete();

    /// <summary>To be called after a benchmark, also on a new computer: a level that a parent chose stays in force.</summary>
    public void ApplyChoice() => Benchmark?.ApplyChoice();

    /// <summary>Takes the level that a parent chose. Answers the one that the benchmark found, or −1 when there is no such level.</summary>
    public int SetBenchmarkIndexOverride(int overrideIndex) => Benchmark?.SetBenchmarkIndexOverride(overrideIndex) ?? -1;

    private void SetCurrentTier()
    {
        var model = Device.Platform.Model;
        if (!TierMapper.TryFind(model, Device.Platform.Family, out var name, out var scores))
            RORadarev.LogErrorFormat(LogTag, NO_DEVICE_ERROR_FORMAT, model);
        m_Device3DMark = scores.G3DMark;
        m_DeviceMemMark = scores.MemMark;
        RORadarev.LogFormat(LogTag, APPLY_SETTINGS_FORMAT, name, m_Device3DMark, m_DeviceMemMark);
        m_CurrentSettings.ApplyTier(m_Device3DMark, m_DeviceMemMark);
    }
}
