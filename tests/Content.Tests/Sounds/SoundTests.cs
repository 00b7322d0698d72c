namespace Orvel.Content.Tests.Sounds;

/// <summary>What the game sounds like, in numbers: quiet enough for a living room, nothing shrill, everything at once.</summary>
public sealed class SoundTests : ContentTest
{
    [Fact]
    public void Every_sound_is_pleasant_and_heard_at_once()
    {
        var clips = Resources.LoadAll<AudioClip>("Audio/SFX");
        foreach (var clip in clips) clip.LoadLater();
        var faults = new List<string>();
        foreach (var clip in clips)
        {
            var facts = SoundFacts.Of(clip);
            if (facts is not { Peak: > 0.05f and < 0.7f, Loudness: > 0.01f and < 0.12f, Shrillness: < 0.01f, SilenceBefore: < 0.01f })
                faults.Add($"{clip.Name}: {facts}");
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.Empty(Problems);
    }

    [Fact]
    public void The_menus_first_bars_run_into_its_loop() =>
        Assert.InRange(SoundFacts.Of(Resources.Load<AudioClip>("Audio/Music/OVX_Music_MainMenu_START")!).SilenceAfter, 0f, 0.1f);

    [Theory]
    [InlineData("OVX_Music_MainMenu_LOOP", 110f)]
    [InlineData("OVX_Music_Builder", 110f)]
    [InlineData("OVX_Music_Race1", 110f)]
    [InlineData("OVX_Music_CarCustomize", 60f)]
    [InlineData("OVX_Music_Payoff", 60f)]
    public void Music_goes_on_for_long_before_it_repeats(string name, float seconds)
    {
        Assert.InRange(Resources.Load<AudioClip>($"Audio/Music/{name}")!.Length, seconds, 150f);
        Assert.Empty(Problems);
    }
}
