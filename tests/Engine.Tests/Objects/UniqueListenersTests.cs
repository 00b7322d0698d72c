namespace Orvel.Engine.Tests.Objects;

public sealed partial class UniqueListenersTests
{
    private readonly List<string> _heard = [];

    [UniqueListeners] private partial event Action? OnRing;

    [Fact]
    public void A_handler_that_is_added_again_is_heard_once_and_last()
    {
        OnRing += First;
        OnRing += Second;
        OnRing += First;
        m_OnRing?.Invoke();
        Assert.Equal(["second", "first"], _heard);
        OnRing -= First;
        OnRing -= Second;
        Assert.Null(m_OnRing);
    }

    private void First() => _heard.Add("first");

    private void Second() => _heard.Add("second");
}
