namespace Orvel.Engine;

/// <summary>What is asked of a part of a sound: a plain sound at its own pitch, or an instrument's note.</summary>
/// <param name="Pitch">Multiplies every pitch; an instrument's note gives its frequency.</param>
/// <param name="Held">How long the note is held, in seconds.</param>
internal readonly record struct Note(float Pitch, float Held)
{
    public static readonly Note Plain = new(1f, 0f);
}

/// <summary>One of the parts that sound together.</summary>
internal interface ISoundPart
{
    bool IsStereo { get; }

    /// <summary>Seconds from the sound's start to the part's end.</summary>
    float EndOf(in Note note);

    void Render(SoundBuffer buffer, in Note note);
}
