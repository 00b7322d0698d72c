using System.IO;
using Orvel.Audio.Voiceovers;
using Orvel.Json;

namespace Orvel.Content.Voices;

/// <summary>Makes a voice-over of each written line and of each word of the tracks' names. They find their recordings when they are said.</summary>
internal static class Announcer
{
    public static void Register(ResourceStore resources)
    {
        foreach (var line in WrittenLines(resources)) Register(resources, line);
        foreach (string key in TrackWords(resources, "en").Keys) Register(resources, new VoiceLine(key) { Waits = true });
    }

    public static IEnumerable<VoiceLine> WrittenLines(ResourceStore resources)
    {
        foreach (var file in resources.LoadAll<TextAsset>("Voices/Lines"))
            foreach (var line in Read(file)) yield return line;
    }

    public static System.Collections.Hashtable TrackWords(ResourceStore resources, string language) =>
        resources.Load<TextAsset>($"Configs/Localization/{language}/TrackNames")?.Text.HashtableFromJson() ?? [];

    private static List<VoiceLine> Read(TextAsset file)
    {
        try
        {
            return VoiceLine.Parse(file.Text);
        }
        catch (InvalidDataException failure)
        {
            Log.Exception(new InvalidDataException($"The lines of \"{file.Name}\" can't be read, so the announcer doesn't say them.", failure));
            return [];
        }
    }

    private static void Register(ResourceStore resources, VoiceLine line)
    {
        resources.Register(OrvelRacingVOController.VO_Path + line.Name, () => Build(line));
        for (var i = 0; line.IsCollection && i < line.Count; i++)
        {
            var name = line.RecordingName(i);
            resources.Register(OrvelRacingVOController.VO_Path + name, () => Rank(new Voiceover(), name, line));
        }
    }

    private static VoiceoverResource Build(VoiceLine line) => Rank(line.IsCollection ? Collect(line) : new Voiceover(), line.Name, line);

    private static VoiceoverResourceCollection Collect(VoiceLine line)
    {
        VoiceoverResourceCollection all = line.IsSequence
            ? new VoiceoverSequence()
            : new RandomVoiceover { RandomMode = RandomVoiceoverMode.PreviousExcluded };
        for (var i = 0; i < line.Count; i++) all.Voiceovers.Add(OrvelRacingVOController.GetVOResource(line.RecordingName(i)));
        if (line.Then.Length > 0) all.Voiceovers.Add(OrvelRacingVOController.GetVOResource(line.Then));
        return all;
    }

    // A single sentence or variant ranks like its whole line when it is requested by its own name.
    private static VoiceoverResource Rank(VoiceoverResource voice, string name, VoiceLine line)
    {
        voice.Name = name;
        voice.Priority = line.Priority;
        voice.IsQueueable = line.Waits;
        voice.IsForced = line.Cuts;
        voice.DisableDuration = line.Rest;
        voice.Reset();
        return voice;
    }
}
