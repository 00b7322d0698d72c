namespace Orvel.Flow;

/// <summary>Where a view stands in its life. Getting the focus back is an opening too.</summary>
public enum ViewStateId
{
    Loaded,
    Opening,
    Opened,
    Closing,
    Closed,
    FocusLosing,
    FocusLost,
}
