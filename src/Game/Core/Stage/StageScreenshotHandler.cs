using System.IO;
using Orvel.Painting;
using Orvel.Platforms;
using Orvel.TouchInput;

namespace Orvel.Racing.Core;

/// <summary>Takes the picture of a track that the menu shows. It reports back in every case: saving and leaving wait for it.</summary>
public sealed partial class StageScreenshotHandler : Component
{
    public const string FILE_EXTENSION = ".png";
    public const int Width = 850;
    public const int Height = 605;

    private const string SuperchargedSuffix = "_SUPERCHARGED";

    /// <summary>Marks the file as one with bolts; the menu doesn't show those.</summary>
    [Copied] public bool m_DidScreenshotWithBolts;

    private StageElementsAccessor? m_StageElementAccessor;
    private PostProcessCamera? _awaitedCamera;

    /// <summary>Each handler hears of one picture only.</summary>
    [UniqueListeners] public partial event Action? OnAllScreenshotsTaken;

    /// <summary>Where a track's picture lies; null for what is no stage id.</summary>
    public static string? PathOf(string? stageId, string suffix = "") =>
        StageIds.IsValid(stageId)
            ? Path.Combine(Device.PersistentFolder, GridSaveLoadHandler.GRID_SCREENSHOT_FOLDER_NAME, stageId + suffix + FILE_EXTENSION)
            : null;

    public static void DeleteScreenshot(string stageId)
    {
        if (PathOf(stageId) is { } path && File.Exists(path)) ChangeFile(() => File.Delete(path));
    }

    /// <summary>Stores what a camera has drawn as the picture of a track.</summary>
    public static void SaveScreenshot(string stageId, RenderTexture rendered, string suffix = "")
    {
        if (PathOf(stageId, suffix) is not { } path || !NativeMemoryWarning.HasSufficientDiskSpace()) return;
        var image = DrawingHelper.RenderTextureToTexture2D(rendered);
        var resized = image.Resized(Width, Height);
        ChangeFile(() => SafeFile.Write(path, resized.ToPng()));
        image.Destroy();
        resized.Destroy();
    }

    public void Initialize(StageElementsAccessor accessor) => m_StageElementAccessor = accessor;

    public void PrepareForScreenshot()
    {
        TouchManager.Instance.CancelAllTouches();
        if (m_StageElementAccessor is { } stage) Render(stage);
        StopListening();
        m_StageElementAccessor?.SuperchargedTrackBoltsManager.ResetBoltsScale();
        OVUtilities.FireCallback(ref m_OnAllScreenshotsTaken);
    }

    public void CleanUp()
    {
        StopListening();
        m_OnAllScreenshotsTaken = null;
        m_StageElementAccessor = null;
    }

    protected override void OnDestroy() => CleanUp();

    private static void ChangeFile(Action change)
    {
        try
        {
            change();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            RORadarev.LogError($"A track's picture couldn't be changed: {failure.Message}");
        }
    }

    // The camera draws within this call, or not at all.
    private void Render(StageElementsAccessor stage)
    {
        stage.VFXHandler.SetToBuilderMode();
        if (stage.GameStateManager.BuilderModeContext.IfExists()?.BuilderModeCameraController.IfExists() is not { } controller) return;
        _awaitedCamera = stage.VFXHandler.m_BuilderCamera.IfExists();
        _awaitedCamera?.OnRenderPostProcessCompleted += OnRenderCompleted;
        controller.m_DynamicCameraHandler.TakeScreenShot();
    }

    private void OnRenderCompleted(RenderTexture? rendered)
    {
        StopListening();
        if (rendered.Exists()) SaveScreenshot(m_StageElementAccessor!.StageId, rendered, m_DidScreenshotWithBolts ? SuperchargedSuffix : "");
    }

    private void StopListening()
    {
        _awaitedCamera?.OnRenderPostProcessCompleted -= OnRenderCompleted;
        _awaitedCamera = null;
    }
}
