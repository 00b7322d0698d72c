namespace Orvel.Racing.Builder;

/// <summary>Two trays that a header switches between.</summary>
[Record]
public sealed partial class TrayLink
{
    public eGridTrayType m_LeftTrayType;
    public eGridTrayType m_RightTrayType;

    public eGridTrayType OtherThan(eGridTrayType trayType) => trayType == m_LeftTrayType ? m_RightTrayType : m_LeftTrayType;
}
