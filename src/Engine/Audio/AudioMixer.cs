namespace Orvel.Engine;

/// <summary>Groups that sources play through, and settings of all groups that the mixer can blend to.</summary>
public sealed class AudioMixer : DataAsset
{
    private readonly List<MixerGroup> _groups = [];
    private readonly List<MixerSnapshot> _snapshots = [];

    public ListView<MixerGroup> Groups => new(_groups);

    /// <summary>Adds a group; what plays through it also passes its parent.</summary>
    public MixerGroup AddGroup(string name, MixerGroup? parent = null)
    {
        var group = new MixerGroup(name, parent);
        _groups.Add(group);
        return group;
    }

    /// <summary>Adds a setting of all groups; a group that it doesn't name is at full volume and unfiltered in it.</summary>
    public MixerSnapshot AddSnapshot(string name, params ReadOnlySpan<GroupSetting> settings)
    {
        var snapshot = new MixerSnapshot(name, this, settings.ToArray());
        _snapshots.Add(snapshot);
        return snapshot;
    }

    /// <summary>The first group of that name.</summary>
    public MixerGroup? FindGroup(string name)
    {
        foreach (var group in _groups)
            if (group.Name == name) return group;
        return null;
    }

    public MixerSnapshot? FindSnapshot(string name)
    {
        foreach (var snapshot in _snapshots)
            if (snapshot.Name == name) return snapshot;
        return null;
    }
}

/// <summary>Sources that are turned down and filtered together.</summary>
public sealed class MixerGroup
{
    internal MixerGroup(string name, MixerGroup? parent)
    {
        Name = name;
        Parent = parent;
    }

    public string Name { get; }

    public MixerGroup? Parent { get; }

    /// <summary>0 to 1.</summary>
    public float Volume { get; set; } = 1f;

    /// <summary>Frequencies above this many hertz fade; <see cref="LowPass.Open"/> lets all pass.</summary>
    public float Cutoff { get; set; } = LowPass.Open;
}

/// <summary>What a snapshot wants of one group: a volume from 0 to 1 and a cutoff in hertz.</summary>
public readonly record struct GroupSetting(string Group, float Volume = 1f, float Cutoff = LowPass.Open);

/// <summary>A setting of all groups of a mixer.</summary>
public sealed class MixerSnapshot
{
    private readonly AudioMixer _mixer;
    private readonly GroupSetting[] _settings;

    internal MixerSnapshot(string name, AudioMixer mixer, GroupSetting[] settings)
    {
        Name = name;
        _mixer = mixer;
        _settings = settings;
        foreach (var setting in settings)
            if (mixer.FindGroup(setting.Group) is null)
                throw new ArgumentException($"The mixer has no group \"{setting.Group}\" for its snapshot \"{name}\".");
    }

    public string Name { get; }

    /// <summary>Blends all groups to this setting in so many seconds, which the time scale doesn't touch.</summary>
    public void TransitionTo(float seconds) => Sound.Blends.Start(_mixer, this, seconds);

    internal GroupSetting For(MixerGroup group)
    {
        foreach (var setting in _settings)
            if (setting.Group == group.Name) return setting;
        return new GroupSetting(group.Name);
    }
}
