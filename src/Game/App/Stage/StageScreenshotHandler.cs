using System.IO;
using Orvel.Images;
using Orvel.Painting;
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

    private static readonly PerEngine<KeptFiles> s_kept = new(static () => new KeptFiles(Folder, TryChange));
    private static readonly PerEngine<Func<string, Texture2D?>?> s_drawPlan = new(static () => null);

    private StageElementsAccessor? m_StageElementAccessor;
    private PostProcessCamera? _awaitedCamera;

    /// <summary>Each handler hears of one picture only.</summary>
    [UniqueListeners] public partial event Action? OnAllScreenshotsTaken;

    /// <summary>Draws a saved track that has no picture, on a texture that belongs to the caller; null when its file can't be read.</summary>
    public static Func<string, Texture2D?>? DrawPlan { get => s_drawPlan.Value; set => s_drawPlan.Value = value; }

    private static string Folder => Path.Combine(Device.PersistentFolder, GridSaveLoadHandler.GRID_SCREENSHOT_FOLDER_NAME);

    /// <summary>Where a track's picture lies; null for what is no stage id.</summary>
    public static string? PathOf(string? stageId, string suffix = "") =>
        StageIds.IsValid(stageId) ? Path.Combine(Folder, stageId + suffix + FILE_EXTENSION) : null;

    /// <summary>Whether there is such a picture, in its folder or kept for it.</summary>
    public static bool HasPicture(string path) => s_kept.Value.Has(path);

    /// <summary>The picture, as a texture that belongs to the caller; null when there is none.</summary>
    public static Texture2D? LoadPicture(string path) =>
        s_kept.Value.Contents.GetValueOrDefault(path) is { } kept
            ? Texture2D.Decode(kept)
            : ImageManager.LoadTextureFromDisk(Path.GetDirectoryName(path)!, Path.GetFileName(path));

    /// <summary>Writes the pictures that their folder didn't take, if it does now.</summary>
    public static void WriteKept() => s_kept.Value.WriteAll();

    public static void DeleteScreenshot(string stageId)
    {
        if (PathOf(stageId) is { } path && HasPicture(path)) s_kept.Value.Change(path, null);
    }

    /// <summary>Stores what a camera has drawn as the picture of a track.</summary>
    public static void SaveScreenshot(string stageId, RenderTexture rendered, string suffix = "")
    {
        if (PathOf(stageId, suffix) is not { } path || !FileSaveLoadHandler.HasRoom) return;
        var image = DrawingHelper.RenderTextureToTexture2D(rendered);
        var resized = image.Resized(Width, Height);
        s_kept.Value.Change(path, resized.ToPng());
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

    private static bool TryChange(string path, byte[]? png)
    {
        try
        {
            if (png is null) File.Delete(path);
            else SafeFile.Write(path, png);
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            RORadarev.LogError($"A track's picture couldn't be changed: {failure.Message}");
            return false;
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
