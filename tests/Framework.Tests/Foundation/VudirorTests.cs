using Orvel.Debugging;

namespace Orvel.Framework.Tests.Foundation;

public sealed class VudirorTests : EngineTest
{
    private readonly List<string> _heard = [];

    [Fact]
    public void Errors_reach_the_log_and_the_listeners_with_their_tags()
    {
        Vudiror.LogError("nobody listens");
        Vudiror.VudirorLogger += Listen;
        Vudiror.VudirorLogger += Listen;
        Vudiror.LogError("plain");
        Vudiror.LogErrorFormat("A;B C,, ", "{0} of {1}", 1, 2.5);
        Vudiror.LogException("Assets, Videos", "as text");
        Vudiror.LogException(new InvalidOperationException("thrown"));
        Vudiror.VudirorLogger -= Listen;
        Vudiror.LogError("nobody listens");

        Assert.Equal(["DEFAULT: plain", "A B C: 1 of 2.5", "Assets Videos: as text", "DEFAULT: thrown"], _heard);
        Assert.Equal(6, Problems.Count);
        Assert.Contains("System.Exception: as text", Problems[3]);
    }

    [Fact]
    public void Information_and_warnings_are_silent()
    {
        var lines = 0;
        void Count(LogLevel level, string message, object? about) => lines++;
        Log.Written += Count;
        Vudiror.VudirorLogger += Listen;
        Vudiror.Log("Tag", "message");
        Vudiror.LogFormat("Tag", "{0}", 1);
        Vudiror.LogWarning("message");
        Vudiror.LogWarningFormat("Tag", "{0}", 1);
        Vudiror.LogNative("Tag", "message");
        Log.Written -= Count;
        Assert.Equal(0, lines + _heard.Count);
    }

    [Theory]
    [InlineData(null, true)]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void The_developers_buttons_are_there_until_a_preference_takes_them_away(int? preference, bool areThere)
    {
        if (preference is { } value) Preferences.SetInt("ShowDebug", value);
        Assert.Equal(areThere, DisplayDebugButtons.DisplayDebugButton);
    }

    private void Listen(List<string> tags, string message, string stackTrace)
    {
        Assert.Contains(nameof(VudirorTests), stackTrace);
        _heard.Add($"{string.Join(' ', tags)}: {message}");
    }
}
