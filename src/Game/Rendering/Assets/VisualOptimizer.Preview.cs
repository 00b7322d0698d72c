using Orvel.Gameplay.Tracks;

namespace Orvel.Racing.Rendering;

// How a tree looks in one tier, by the tags of its objects. The game goes by the lists; this is for developers.
public sealed partial class VisualOptimizer
{
    public const string TAG_LOW = "LOW_Required";
    public const string TAG_IGNORE = "NONE_Ignore";

    private const string TrayHierarchy = "HIGH_TrayIncludeHierarchy", TraySingle = "HIGH_TrayIncludeSingle";
    private const string NoTrayHierarchy = "TrayItemExcludeHierarchy", NoTray = "TrayItemExclusion";

    public static readonly string[] TAGS_MID = ["MID_RacingRequirement", NoTrayHierarchy, NoTray];
    public static readonly string[] TAGS_HIGH = ["HIGH_Optional", TrayHierarchy, TraySingle];

    /// <summary>Shows what belongs to the tier alone, not also what lies below it.</summary>
    [Copied] public bool m_IsShowingSingleTier = true;

    [Copied] public eTrayVisualsState m_TrayVisualsState;

    /// <summary>The tier that is shown.</summary>
    [Copied] public TrackDefinition m_Definition = TrackDefinition.None;

    /// <summary>What is shown of things that look different in the tray.</summary>
    public enum eTrayVisualsState
    {
        SHOW_TAGGED = 0,
        HIDE_TAGGED = 1,
        SIMULATE_TRAY = 2,
    }

    /// <summary>The rule that a tag sets; it holds below its object until one of a higher rule comes.</summary>
    private enum Rule
    {
        None,
        Low,
        Mid,
        High,
    }

    /// <summary>The tag of what a tier adds.</summary>
    public static string TagOf(TrackDefinition tier) => tier switch
    {
        TrackDefinition.High => TAGS_HIGH[0],
        TrackDefinition.Mid => TAGS_MID[0],
        _ => TAG_LOW,
    };

    /// <summary>Switches meshes on and off below an object, and objects off that show nothing. Answers whether anything is seen.</summary>
    public bool UpdateVisibility(SceneObject node) => UpdateVisibility(node, m_TrayVisualsState, Rule.None);

    /// <summary>Shows everything again, but for what is tagged to be ignored.</summary>
    public static bool ResetVisibilityLegacy(SceneObject node)
    {
        var isVisible = false;
        foreach (var child in node.Transform.Children) isVisible |= ResetVisibilityLegacy(child.SceneObject);
        node.SetActive(node.Tag != TAG_IGNORE || isVisible);
        return ToggleRenderer(node, node.Tag != TAG_IGNORE) || isVisible;
    }

    /// <summary>False for what only finer tiers show.</summary>
    public static bool IsLowTier(Transform node, Transform templateRoot)
    {
        for (var at = node; at != templateRoot && at.Parent is { } parent; at = parent)
        {
            if (RuleOf(at.SceneObject) >= Rule.Mid) return false;
            if (at.SceneObject.Tag == TAG_LOW) return true;
        }

        return true;
    }

    /// <summary>Switches an object's mesh; true when it has one, and it is on.</summary>
    public static bool ToggleRenderer(SceneObject node, bool isOn)
    {
        if (node.Get<MeshRenderer>() is not { } renderer) return false;
        renderer.Enabled = isOn;
        return isOn;
    }

    private static Rule RuleOf(SceneObject node) =>
        Array.IndexOf(TAGS_HIGH, node.Tag) >= 0 ? Rule.High
        : Array.IndexOf(TAGS_MID, node.Tag) >= 0 ? Rule.Mid
        : node.Tag == TAG_LOW ? Rule.Low : Rule.None;

    private bool UpdateVisibility(SceneObject node, eTrayVisualsState state, Rule above)
    {
        var rule = (Rule)Math.Max((int)RuleOf(node), (int)above);
        return rule switch
        {
            Rule.High => UpdateVisibility_HIGH(node, state),
            Rule.Mid => UpdateVisibility_MID(node, state),
            Rule.Low => UpdateVisibility_LOW(node, state),
            _ => UpdateVisibilityUntagged(node, state),
        };
    }

    private bool UpdateVisibility_HIGH(SceneObject node, eTrayVisualsState state)
    {
        var isForTray = node.Tag is TrayHierarchy or TraySingle;
        var isSeen = ToggleRenderer(node, m_Definition == TrackDefinition.High && state switch
        {
            eTrayVisualsState.SIMULATE_TRAY => isForTray,
            eTrayVisualsState.HIDE_TAGGED => !isForTray,
            _ => true,
        });
        // The whole tree goes the way of its head.
        var isWhole = state == eTrayVisualsState.SHOW_TAGGED || (state == eTrayVisualsState.SIMULATE_TRAY) == (node.Tag == TrayHierarchy);
        var isAnySeen = (isSeen || isWhole) && UpdateChildren(node, isWhole ? eTrayVisualsState.SHOW_TAGGED : state, Rule.High);
        return LeaveOn(node, isSeen || isAnySeen);
    }

    private bool UpdateVisibility_MID(SceneObject node, eTrayVisualsState state)
    {
        var isTray = state != eTrayVisualsState.SHOW_TAGGED;
        var isOfTier = m_IsShowingSingleTier ? m_Definition == TrackDefinition.Mid : m_Definition != TrackDefinition.Low;
        var isSeen = ToggleRenderer(node, isOfTier && !(isTray && node.Tag == NoTray));
        var isAnySeen = !(isTray && node.Tag == NoTrayHierarchy) && UpdateChildren(node, state, Rule.Mid);
        return LeaveOn(node, isSeen || isAnySeen);
    }

    private bool UpdateVisibility_LOW(SceneObject node, eTrayVisualsState state)
    {
        var isLow = m_Definition == TrackDefinition.Low;
        var isSeen = ToggleRenderer(node, isLow || !m_IsShowingSingleTier);
        var isAnySeen = UpdateChildren(node, state, Rule.Low);
        LeaveOn(node, !m_IsShowingSingleTier || isLow || isAnySeen);
        return isSeen || isAnySeen;
    }

    private bool UpdateVisibilityUntagged(SceneObject node, eTrayVisualsState state)
    {
        var isSeen = m_IsShowingSingleTier
            ? ToggleRenderer(node, m_Definition == TrackDefinition.Low)
            : node.Get<MeshRenderer>() is { Enabled: true };
        var isAnySeen = UpdateChildren(node, state, Rule.None);
        LeaveOn(node, !m_IsShowingSingleTier || isSeen || isAnySeen);
        return isSeen || isAnySeen;
    }

    private bool UpdateChildren(SceneObject node, eTrayVisualsState state, Rule rule)
    {
        var isAnySeen = false;
        foreach (var child in node.Transform.Children) isAnySeen |= UpdateVisibility(child.SceneObject, state, rule);
        return isAnySeen;
    }

    private static bool LeaveOn(SceneObject node, bool isOn)
    {
        if (!isOn) node.SetActive(false);
        return isOn;
    }
}
