using Orvel.Patterns.Observer;

namespace Orvel.TouchInput.Components;

/// <summary>What a widget last heard of its finger.</summary>
public enum BaseTouchableState
{
    IsActive = 0,
    IsDeactive = 1,
}

/// <summary>A widget for fingers that others can observe.</summary>
public abstract partial class BaseTouchable : Subject
{
    /// <summary>While set, <see cref="SetActive"/> changes nothing.</summary>
    [Copied] public bool ActiveStateOverride;

    /// <summary>The group that the widget belongs to; -1 for none.</summary>
    [Copied] public int GroupKey = -1;

    /// <summary>The widget's own number; -1 for none.</summary>
    [Copied] public int ObjKey = -1;

    public BaseTouchableState State { get; set; }

    /// <summary>Off, the widget takes no finger.</summary>
    [Copied] public bool IsActive { get; protected set; } = true;

    /// <summary>True while the widget is held in its pressed state.</summary>
    public bool IsTouchLocked { get; set; }

    public void SetActive(bool active)
    {
        if (!ActiveStateOverride) IsActive = active;
    }
}
