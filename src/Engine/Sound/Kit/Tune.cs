namespace Orvel.Engine;

/// <summary>A short piece of music: patterns of notes, the voices that play them, a tempo. It ends where it begins, to go round for ever.</summary>
internal sealed class Tune : ISampleSource
{
    /// <summary>Seconds that a tune which is played once rings on.</summary>
    private const float LastRing = 1.5f;

    private readonly SoundBook _book;
    private readonly Dictionary<string, TunePart> _parts = [];
    private readonly Dictionary<string, TunePattern> _patterns = [];
    private readonly List<SoundEffect> _effects = [];
    private readonly List<string> _order = [];
    private float _tempo = 112f, _stepsPerBeat = 2f, _swing, _level = 0.35f;
    private bool _once;

    private Tune(SoundBook book) => _book = book;

    public int Samples => SoundBuffer.ToSamples(Steps * StepLength + (_once ? LastRing : 0f));

    public int Frequency => SoundSystem.SampleRate;

    public int Channels => 2;

    private float StepLength => 60f / (_tempo * _stepsPerBeat);

    private int Steps
    {
        get
        {
            var steps = 0;
            foreach (var name in _order) steps += _patterns[name].Steps;
            return steps;
        }
    }

    public static Tune Parse(SoundSection section, SoundBook book)
    {
        var tune = new Tune(book);
        if (section.Model is not null)
            foreach (var line in book.Section("tune", section.Model).Lines()) tune.ParseLine(line);
        foreach (var line in section.Lines()) tune.ParseLine(line);
        foreach (var name in tune._order)
            if (!tune._patterns.ContainsKey(name)) throw new SoundTextException($"there is no pattern \"{name}\"");
        foreach (var pattern in tune._patterns.Values) pattern.TakeOver();
        if (tune.Steps == 0) throw new SoundTextException("it has no \"order\" of patterns");
        foreach (var pattern in tune._patterns.Values) pattern.Check();
        return tune;
    }

    public void Read(Span<float> left, Span<float> right)
    {
        var notes = new SoundBuffer(Samples);
        var player = new TunePlayer(notes, StepLength, _swing, !_once);
        var step = 0;
        foreach (var name in _order)
        {
            foreach (var (part, line) in _patterns[name].Lines) player.Play(_parts[part], line, step, _patterns[name].Steps);
            step += _patterns[name].Steps;
        }

        var rounds = _once ? 1 : 2;
        var played = new SoundBuffer(notes.Count * rounds);
        for (var round = 0; round < rounds; round++)
        {
            // The second time round brings the echoes of the first.
            notes.Left.CopyTo(played.Left, round * notes.Count);
            notes.Right.CopyTo(played.Right, round * notes.Count);
        }

        foreach (var effect in _effects) effect.Apply(played);
        SoundRecipe.Finish(played, _level);
        played.Left.AsSpan(played.Count - notes.Count).CopyTo(left);
        played.Right.AsSpan(played.Count - notes.Count).CopyTo(right);
    }

    private void ParseLine(SoundLine line)
    {
        var word = line.Word("a word");
        switch (word)
        {
            case "tempo": _tempo = line.Positive("the beats a minute"); break;
            case "steps": _stepsPerBeat = line.Positive("the steps of a beat"); break;
            case "swing": _swing = Math.Clamp(line.Number("the swing from 0 to 0.5"), 0f, 0.5f); break;
            case "level": _level = Math.Clamp(line.Number("the level from 0 to 1"), 0f, 1f); break;
            case "once": _once = true; break;
            case "part":
                var name = line.Word("the part's name");
                _parts[name] = TunePart.Parse(line, _book);
                break;
            case "order":
                _order.Clear();
                while (!line.IsAtEnd) _order.Add(line.Word("a pattern"));
                break;
            default:
                if (SoundEffect.Parse(word, line) is { } effect) _effects.Add(effect);
                else ParsePattern(word, line);
                break;
        }
    }

    private void ParsePattern(string name, SoundLine line)
    {
        var part = line.Word("the part that plays");
        if (part == "like")
        {
            var model = line.Word("the model");
            if (!_patterns.TryGetValue(model, out var other)) throw line.Wrong($"there is no pattern \"{model}\" above");
            _patterns[name] = new TunePattern(name) { Model = other };
            return;
        }

        if (!_parts.TryGetValue(part, out var player)) throw line.Wrong($"there is no part \"{part}\"");
        if (!_patterns.TryGetValue(name, out var pattern)) _patterns.Add(name, pattern = new TunePattern(name));
        pattern.Lines[part] = TuneNote.Parse(line, player);
    }
}
