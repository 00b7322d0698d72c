using System.IO;

namespace Orvel.Engine;

/// <summary>Does what a script says, a line at a time, over as many frames as it takes.</summary>
internal sealed class ScriptPlayer(GameEngine engine, IScriptInput input, string pictureFolder)
{
    /// <summary>Seconds of game time after which a wait gives up.</summary>
    private const float LongestWait = 30f;

    private readonly List<IEnumerator<bool>> _asides = [];
    private readonly FrameMeter _meter = new(engine);
    private readonly ScriptFingers _fingers = new(engine, input);
    private IEnumerator<bool>? _line;
    private string _answer = "";
    private string? _failure;

    public bool IsBusy => _line is not null;

    /// <summary>Sets how many steps the game makes for each picture; without a window nobody needs it.</summary>
    public Action<int>? SetSpeed { get; init; }

    /// <summary>False when there is no picture to save.</summary>
    public bool HasPictures { get; init; }

    public void Begin(string line)
    {
        _answer = "";
        try
        {
            _line = Do(new ScriptWords(line));
        }
        catch (ScriptException failure)
        {
            _failure ??= failure.Message;
        }
    }

    /// <summary>How the line went: "ok", with what it has to tell, or "failed" with the reason, also that of a finger that was still down beside it.</summary>
    public string TakeAnswer()
    {
        var answer = _failure is null ? $"ok {_answer}".TrimEnd() : $"failed {_failure}";
        _failure = null;
        return answer;
    }

    /// <summary>Goes on with the line; called at the end of each frame.</summary>
    public void Step()
    {
        _meter.EndFrame();
        for (var i = _asides.Count - 1; i >= 0; i--)
            if (!Advance(_asides[i])) _asides.RemoveAt(i);
        if (_line is not null && !Advance(_line)) _line = null;
    }

    private bool Advance(IEnumerator<bool> steps)
    {
        try
        {
            return steps.MoveNext();
        }
        catch (ScriptException failure)
        {
            _failure ??= failure.Message;
            return false;
        }
    }

    private IEnumerator<bool> Do(ScriptWords words) => words.Next("a command") switch
    {
        "wait" => Wait(words),
        "tap" => _fingers.Tap(words),
        "press" => Press(words),
        "drag" => _fingers.Drag(words),
        "key" => PressKey(words),
        "speed" => ChangeSpeed(words),
        "expect" => Expect(words),
        "picture" => SavePicture(words),
        "print" => Print(words),
        var other => throw new ScriptException($"\"{other}\" is no command"),
    };

    private IEnumerator<bool> Wait(ScriptWords words)
    {
        if (words.Take("view")) return Until(IsOpen, words.Next("the view's name"), "the view \"{0}\" didn't open");
        if (words.Take("object")) return Until(static name => SceneObject.Find(name) is not null, words.Next("the object's name"), "the object \"{0}\" didn't appear");
        return Pass(words.Number("seconds, \"view\" or \"object\""));
    }

    private IEnumerator<bool> Until(Func<string, bool> holds, string name, string complaint)
    {
        for (var end = engine.Clock.UnscaledTime + LongestWait; !holds(name);)
        {
            if (engine.Clock.UnscaledTime >= end) throw new ScriptException($"{string.Format(null, complaint, name)} within {LongestWait} s");
            yield return true;
        }
    }

    private IEnumerator<bool> Pass(float seconds)
    {
        for (var end = engine.Clock.UnscaledTime + seconds; engine.Clock.UnscaledTime < end;) yield return true;
    }

    private IEnumerator<bool> Press(ScriptWords words)
    {
        var press = _fingers.Press(words);
        if (!words.Take("&")) return press;
        words.End();
        if (Advance(press)) _asides.Add(press);
        return Pass(0f);
    }

    private IEnumerator<bool> PressKey(ScriptWords words)
    {
        var name = words.Next("the key's name");
        if (!Enum.TryParse<Key>(name, out var key) || !Enum.IsDefined(key)) throw new ScriptException($"there is no key \"{name}\"");
        words.End();
        return Strike(key);
    }

    private IEnumerator<bool> Strike(Key key)
    {
        input.Key(key, true);
        yield return true;
        yield return true;
        input.Key(key, false);
        yield return true;
    }

    private IEnumerator<bool> ChangeSpeed(ScriptWords words)
    {
        var speed = (int)Math.Clamp(words.Number("the speed"), 1f, 100f);
        words.End();
        SetSpeed?.Invoke(speed);
        return Pass(0f);
    }

    private IEnumerator<bool> Expect(ScriptWords words)
    {
        var absent = words.Take("no");
        var kind = words.Next("\"view\", \"object\" or \"text\"");
        var name = words.Next($"the {kind}");
        words.End();
        var there = kind switch
        {
            "view" => IsOpen(name),
            "object" => SceneObject.Find(name) is not null,
            "text" => ScriptFinder.ShowsText(name),
            _ => throw new ScriptException($"\"{kind}\" can't be expected"),
        };
        if (there == absent) throw new ScriptException($"the {kind} \"{name}\" is {(absent ? "" : "not ")}there");
        return Pass(0f);
    }

    private IEnumerator<bool> SavePicture(ScriptWords words)
    {
        var name = words.Next("the picture's name");
        words.End();
        if (name != Path.GetFileName(name)) throw new ScriptException($"\"{name}\" is no plain file name");
        if (!HasPictures) return Pass(0f);
        var picture = engine.Graphics.TakePicture();
        File.WriteAllBytes(Path.Combine(pictureFolder, $"{name}.png"), picture.ToPng());
        picture.DestroyNow();
        return Pass(0f);
    }

    private IEnumerator<bool> Print(ScriptWords words)
    {
        if (!words.Take("frame")) throw new ScriptException("only \"print frame\" is known");
        words.End();
        _answer = _meter.Describe();
        return Pass(0f);
    }

    // Before the game has views, none is open.
    private bool IsOpen(string name) => engine.Script.OpenView?.Invoke() == name;
}
