using Orvel.Analytics;
using Orvel.Content.Pieces;

namespace Orvel.Content.Tests.Building;

public sealed class BuilderTelemetryTests : BuilderTest, IEventHandler
{
    private readonly List<Dictionary<string, string?>> _reports = [];

    [Fact]
    public void A_visit_reports_what_was_done_and_a_second_save_doubles_nothing()
    {
        OrvelTelemetry.AddEventHandler(this);
        Begin(MiddleStart);
        Pull(PieceTable.Straight, 9f, 6f);
        Drop();
        var second = Pull(PieceTable.Straight, 12f, 6f);
        Drop();
        Tap(second);
        Tap("Turn");
        Carry(second, 12f, 11.4f);
        Drop();

        for (var save = 0; save < 2; save++) Builder.SaveCurrentGrid(false, false, "Twice", false);
        string[] keys = ["basic_tracks_placed", "nb_items_deleted", "nb_tiles_misplaced", "nb_track_destroyed", "nb_tiles_rotated", "exit_reason"];
        Assert.Equal(
            ["1 1 1 1 1 return", "1 1 1 1 1 return"], _reports.ConvertAll(report => string.Join(' ', Array.ConvertAll(keys, key => report[key]))));
    }

    [Theory]
    [InlineData("Race", "race")]
    [InlineData("Back", "return")]
    public void A_report_tells_which_button_led_out(string button, string reason)
    {
        OrvelTelemetry.AddEventHandler(this);
        Begin($"{MiddleStart}Straight 8 6 90");
        Tap(button);
        Until(() => _reports.Count > 0, "Nothing was reported");
        Assert.Equal(reason, _reports[0]["exit_reason"]);
    }

    void IEventHandler.OnEventLogged(string name, Dictionary<string, string?>? parameters, bool isWhitelisted)
    {
        if (name == "CompleteBuilderMode") _reports.Add(parameters!);
    }
}
