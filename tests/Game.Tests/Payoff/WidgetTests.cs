using Orvel.Racing.RacePayoff;
using Orvel.Sprites;

namespace Orvel.Game.Tests.Payoff;

public sealed class WidgetTests : EngineTest
{
    [Theory]
    [InlineData(3, false, 3, "FULL FULL FULL EMPTY NONE")]
    [InlineData(3, true, 3, "FULL FULL NEW EMPTY NONE")]
    [InlineData(7, false, 4, "FULL FULL FULL FULL NONE")]
    [InlineData(0, false, 1, "FULL EMPTY EMPTY EMPTY NONE")]
    public void A_skill_fills_as_many_notches_as_its_value(int value, bool highlights, int kept, string notches)
    {
        var bar = new SceneObject().Add<VehicleStatBar>();
        bar.m_Units = Array.ConvertAll(new int[5], _ => new SceneObject().Add<VehicleStatBarUnit>());
        foreach (var unit in bar.m_Units) unit!.m_Sprite = unit.SceneObject.Add<OrvelSprite>();
        bar.m_HighlightLastUnit = highlights;
        bar.MaxValue = 4;
        bar.Value = value;

        Assert.Equal((kept, notches), (bar.Value, string.Join(' ', Array.ConvertAll(bar.m_Units, unit => unit!.State))));
    }

    [Fact]
    public void Points_are_never_negative()
    {
        var label = new SceneObject().Add<TextMesh>();
        var required = label.SceneObject.Add<RequiredPointsIndicator>();
        var total = label.SceneObject.Add<TotalPointsIndicator>();
        required.m_Value = label;
        total.m_ValueLabel = label;
        required.Value = -3;

        Assert.Equal("0 SP", label.Text);
        Assert.Throws<ArgumentOutOfRangeException>(() => total.Value = -1);
    }

    [Fact]
    public void A_fade_from_half_way_takes_half_the_time()
    {
        var fader = new SceneObject().Add<Fader>();
        fader.Alpha = 0.5f;
        fader.FadeIn();

        Host.RunSeconds(0.2f);
        Assert.InRange(fader.Alpha, 0.6f, 0.99f);
        Host.RunSeconds(0.08f);
        Assert.Equal(1f, fader.Alpha);
    }
}
