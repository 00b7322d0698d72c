using System.Linq;
using Orvel.Ratings;
using Orvel.Saving;

namespace Orvel.Content.Tests.GrownUps;

public sealed class RatingTests : GrownUpTest
{
    private const string Store = """{"UseAgeGate":true,"Url":{"GOOGLEPLAY":"https://example.org/details?id={0}"}}""";

    [Theory]
    [InlineData(null, 0, "........")]
    [InlineData(Store, 0, ".....x..")]
    [InlineData(Store, 5, ".x......")]
    public void The_question_comes_once_when_enough_was_played(string? document, int earlier, string expected)
    {
        if (document is not null) Configure("RateThisApp", document);
        GoTo("MAIN_MENU");
        SaveManager.Instance.Save("RateThisAppLoopsComplete", earlier);
        Assert.Equal(expected, string.Concat(expected.Select(_ => RateThisAppManager.Instance.TriggerPopup() ? 'x' : '.')));
    }

    [Fact]
    public void Who_passes_the_gate_to_the_store_is_never_asked_again()
    {
        Configure("RateThisApp", Store);
        GoTo("MAIN_MENU");
        RateThisAppManager.Instance.TriggerRateThisApp();
        GoTo("DIALOG_PROMPT");
        Tap("Yes");
        PassGate();
        GoTo("MAIN_MENU");
        Assert.Equal(($"https://example.org/details?id={Device.PackageId}", true), (Computer.Opened.Single().ToString(), RateThisAppManager.IsAppRated));
        Assert.Equal("?a%26b=c%3D%20d&e=", AppDistributionPlatform.ToQueryString(new() { ["a&b"] = "c= d", ["e"] = "" }));
    }
}
