using Orvel.TouchInput;

namespace Orvel.Racing.Builder;

/// <summary>The builder's camera: it flies in, follows a held piece, and backs out as the track grows.</summary>
public sealed partial class BuilderModeCameraController : BaseCameraController, IGridObjectTouchBehaviour
{
    public const float DYNAMIC_ZOOM_DAMPING = 3f;
    public const float FIRST_ZOOM_DAMPING = 4f;
    public const float FIRST_ZOOM_DISTANCE = 50f;

    /// <summary>The flight in counts as over this far before the farthest view.</summary>
    private const float ArrivalMargin = 5f;

    /// <summary>Frames the board.</summary>
    [Copied] public DynamicCameraHandler m_DynamicCameraHandler = null!;

    /// <summary>Shakes the view.</summary>
    [Copied] public ShakeSource? m_ShakeSource;

    /// <summary>Circles the board while its name is shown.</summary>
    [Copied] public MapPayoffCamera? m_MapPayoffCamera;

    private readonly HeldPieceLook _heldLook = new();
    private bool m_IsFirstZoom;

    /// <summary>The flight in has come near enough to the board.</summary>
    [UniqueListeners] public partial event Action? OnCameraReachedStadium;

    /// <summary>The view of this frame has been found.</summary>
    public event Func<bool>? OnCameraPostUpdate
    {
        add => View.m_CameraOffsetExtension.OnPostUpdate += value;
        remove => View.m_CameraOffsetExtension.OnPostUpdate -= value;
    }

    public bool UpdateCameraPositionOnGridObjectDrag { get; set; } = true;

    /// <summary>Whether the view fits itself to the track whenever a piece is let go.</summary>
    public bool IsDynamicZoomEnabled { get; set; } = true;

    public eGridObjectTouchPriority Priority => eGridObjectTouchPriority.CAMERA;

    private DynamicCameraHandler View => m_DynamicCameraHandler;

    private GridObjectManager? Objects => m_StageElementAccessor?.GridObjectManager.IfExists();

    public override void Initialize(Dictionary<string, object?>? parameters)
    {
        base.Initialize(parameters);
        View.Initialize(m_StageElementAccessor!.GridHandler, m_RigDriver);
        View.SetDampingEnabled(false);
        View.SetCameraDistance(FIRST_ZOOM_DISTANCE);
        m_MapPayoffCamera?.Initialize(m_StageElementAccessor);
    }

    public override void CleanUp()
    {
        DeactivateCamera();
        View.CleanUp();
        m_PostProcessCamera.CleanUp();
        m_OnCameraReachedStadium = null;
        m_MapPayoffCamera?.CleanUp();
        base.CleanUp();
    }

    public override void ActivateCamera()
    {
        base.ActivateCamera();
        if (!TouchManager.Instance.HasCamera(m_MainCamera)) TouchManager.Instance.AddCamera(m_MainCamera);
        if (Objects is not { } objects) return;
        objects.OnGridObjectSelectedCallback += OnGridObjectSelected;
        objects.OnGridObjectTouchMovedCallback += OnGridObjectDragMoved;
        objects.RegisterToDeselectedBehaviour(this);
        m_StageElementAccessor!.StageTouchManager.AssignDynamicCameraHandler(View);
    }

    public override void DeactivateCamera()
    {
        base.DeactivateCamera();
        if (!TouchManager.IsInstanceNull) TouchManager.Instance.RemoveCamera(m_MainCamera);
        if (Objects is not { } objects) return;
        objects.OnGridObjectSelectedCallback -= OnGridObjectSelected;
        objects.OnGridObjectTouchMovedCallback -= OnGridObjectDragMoved;
        objects.UnregisterToDeselectedBehaviour(this);
        m_StageElementAccessor!.StageTouchManager.AssignDynamicCameraHandler(null);
    }

    public override void UpdateCamera(float deltaTime)
    {
        base.UpdateCamera(deltaTime);
        m_MapPayoffCamera?.UpdateCamera(deltaTime);
        if (!m_IsFirstZoom || View.GetCurrentDistance() > View.MinZoom + ArrivalMargin) return;
        m_IsFirstZoom = false;
        m_OnCameraReachedStadium?.Invoke();
    }

    /// <summary>Flies in: to the whole board when it is new, else to its track. A frame later, so that the far view is seen first.</summary>
    public void StartFirstZoom(bool isNewGrid) => StartRoutine(FlyIn(isNewGrid, Objects?.GetStartPiece()));

    public void TriggerDynamicZoom(GridObject? gridObject) => TriggerDynamicZoom(gridObject, GetGridObjectBounds());

    public void TriggerDynamicZoom(GridObject? gridObject, Bounds bounds) => SetGridDynamicZoom(gridObject, DYNAMIC_ZOOM_DAMPING, bounds);

    public void SnapToFull() => SetGridDynamicZoom(null, 0f, GetGridObjectBounds());

    /// <summary>A velocity that isn't set means the usual one.</summary>
    public void TriggerCameraShake(Vector3 velocity, float duration)
    {
        if (!m_ShakeSource.Exists()) return;
        m_ShakeSource.SustainTime = duration;
        m_ShakeSource.Emit(velocity.IsSet() ? velocity : m_ShakeSource.DefaultVelocity);
    }

    public void ActivateMapPayoffCamera() => Wake()?.ActivateCamera();

    public void DeactivateMapPayoffCamera() => Wake()?.DeactivateCamera();

    /// <summary>Round all that was built, or all of it that passes a test. A single object counts as a point.</summary>
    public Bounds GetGridObjectBounds(GridObject? firstGridObject = null, Predicate<GridObject>? predicate = null)
    {
        if (Objects is not { } objects || (firstGridObject.IfExists() ?? objects.GetStartPiece()) is not { } first) return default;
        var bounds = new Bounds(first.m_TouchHandler.m_BoundsCollider.Bounds.Center, Vector3.Zero);
        var count = 0;
        // The toys that the first board comes with are locked, and draw no view.
        foreach (var thing in (List<GridObject>)
            [.. objects.SnappingGridObjects, .. objects.FreeformGridObjects.FindAll(static thing => thing.m_IsSavable && !thing.LockTouches)])
        {
            if (!thing.Exists() || !thing.m_TouchHandler.m_IsHandlingTouch || objects.IsBeingDeleted(thing) || predicate?.Invoke(thing) == false)
                continue;
            bounds.Encapsulate(thing.m_TouchHandler.m_BoundsCollider.Bounds);
            count++;
        }

        return count > 1 ? bounds : bounds with { Size = Vector3.Zero };
    }

    /// <summary>The middle of what one view can show of the track around an object.</summary>
    public Vector3 RecalculateTargetPositionAroundGridObject(GridObject gridObject) => GetGridObjectBounds(gridObject, other =>
        MathF.Abs(other.Transform.Position.X - gridObject.Transform.Position.X) <= View.MinimumWidthBetweenCameraEdgesAtMinZoom / 2f).Center;

    /// <summary>The nearest zoom that leaves room round a large piece; NaN for a small one.</summary>
    public float GetMinimumZoom(GridObject gridObject)
    {
        var parts = new Bounds(gridObject.AssociatedGridObjects[0].Transform.Position, Vector3.Zero);
        foreach (var part in gridObject.AssociatedGridObjects) parts.Encapsulate(part.Transform.Position);
        var tiles = parts.Size / m_StageElementAccessor!.Grid.TileSize.X + Vector3.One;
        if (MathF.Abs(tiles.X - 3f) < 0.001f && MathF.Abs(tiles.Z - 3f) < 0.001f) return 0.75f;
        return MathF.Max(tiles.X, tiles.Z) > 3.75f ? 0.5f : float.NaN;
    }

    public void SetMinimumZoom(GridObject gridObject)
    {
        var zoom = GetMinimumZoom(gridObject);
        if (zoom < View.CurrentZoomTarget) View.SetCameraZoom(zoom, true);
    }

    public bool OnGridObjectDeselected(GridObject gridObject, IGridObjectTouchBehaviour? interceptingTouchBehaviour)
    {
        _heldLook.Hide(gridObject);
        return false;
    }

    public void OnPostProcessGridObjectDeselected(GridObject gridObject)
    {
        // After a piece was thrown away the view returns to the track, not to the rim where it went.
        if (IsDynamicZoomEnabled) TriggerDynamicZoom(gridObject.HasCleanedUp || Objects?.IsBeingDeleted(gridObject) == true ? null : gridObject);
    }

    private System.Collections.IEnumerator FlyIn(bool isNewGrid, GridObject? start)
    {
        yield return null;
        m_IsFirstZoom = true;
        if (!isNewGrid && IsDynamicZoomEnabled) SetGridDynamicZoom(start, FIRST_ZOOM_DAMPING, GetGridObjectBounds());
        if (!isNewGrid) yield break;
        View.SetDampingEnabled(true, FIRST_ZOOM_DAMPING, FIRST_ZOOM_DAMPING, FIRST_ZOOM_DAMPING);
        View.SetCameraZoom(0f, true);
    }

    private void OnGridObjectSelected(GridObject gridObject)
    {
        _heldLook.Show(gridObject);
        View.SetGridClampMultiplier(DynamicCameraHandler.OBJECT_DRAG_CLAMP_MULTIPLIER);
        View.SetDampingEnabled(true);
        View.SetDeadZoneEnabled(true);
        SetMinimumZoom(gridObject);
        m_StageElementAccessor!.VFXHandler.SetHighlightDefaultColour(eHighlightRequestType.NONE, gridObject);
    }

    private void OnGridObjectDragMoved(GridObject gridObject)
    {
        _heldLook.Refresh(gridObject);
        if (UpdateCameraPositionOnGridObjectDrag) View.SetCameraTargetPosition(gridObject.Transform.Position);
    }

    private void SetGridDynamicZoom(GridObject? target, float damping, Bounds bounds)
    {
        View.SetGridClampMultiplier(DynamicCameraHandler.FINGER_DRAG_CLAMP_MULTIPLIER);
        View.SetDeadZoneEnabled(false);
        View.SetDampingEnabled(true, damping, damping, damping);
        var across = bounds.Size.X / MathF.Min(View.GridSize.X, View.MinimumWidthBetweenCameraEdgesAtMinZoom);

        // The zoom first: it decides how far the view may go towards the target.
        View.SetCameraZoom(1f - MathF.Max(across, bounds.Size.Z / View.GridSize.Y), false);
        View.SetCameraTargetPosition(target.Exists() ? target.Transform.Position : bounds.Center);
    }

    // The picture of the track leaves the rig off.
    private MapPayoffCamera? Wake()
    {
        if (m_MapPayoffCamera.Exists()) m_MainCamera.Enabled = m_RigDriver.Enabled = true;
        return m_MapPayoffCamera.IfExists();
    }
}
