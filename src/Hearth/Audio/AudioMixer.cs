namespace Hearth;

/// <summary>A part of the mix with a volume of its own.</summary>
public sealed class AudioMixerGroup : Asset
{
    /// <summary>What the present snapshot makes of it.</summary>
    public float Gain { get; internal set; } = 1;
}

/// <summary>How loud one group is in a snapshot.</summary>
public sealed class AudioGroupVolume
{
    [Stored] public string Group { get; set; } = "";

    [Stored] public float Volume { get; set; } = 1;
}

/// <summary>A named table of volumes; a group that it leaves out is at full volume.</summary>
public sealed class AudioSnapshot
{
    [Stored] public string Name { get; set; } = "";

    [Stored] public List<AudioGroupVolume> Volumes { get; set; } = [];

    internal float VolumeOf(string group) => Volumes.Find(volume => volume.Group == group)?.Volume ?? 1;
}

/// <summary>The groups below "Master", and snapshots of their volumes to switch and blend.</summary>
public sealed class AudioMixer : DataAsset
{
    public const string Master = "Master";

    private readonly List<AudioMixerGroup> _groups = [];

    /// <summary>Names of the groups.</summary>
    [Stored]
    public List<string> Groups
    {
        get => _groups.ConvertAll(group => group.Name);
        set
        {
            _groups.Clear();
            _groups.AddRange(value.Select(name => new AudioMixerGroup { Name = name }));
        }
    }

    /// <summary>Until one is chosen, all groups are at full volume.</summary>
    [Stored] public List<AudioSnapshot> Snapshots { get; set; } = [];

    /// <summary>The groups of that name; "Master" stands for all.</summary>
    public IReadOnlyList<AudioMixerGroup> FindGroups(string name) =>
        name == Master ? _groups : _groups.FindAll(group => group.Name == name);

    public AudioSnapshot? FindSnapshot(string name) => Snapshots.Find(snapshot => snapshot.Name == name);

    /// <summary>Mixes snapshots by weight, at once.</summary>
    public void Blend(ReadOnlySpan<AudioSnapshot> snapshots, ReadOnlySpan<float> weights)
    {
        foreach (var group in _groups)
        {
            float sum = 0, total = 0;
            for (var i = 0; i < snapshots.Length; i++)
            {
                sum += snapshots[i].VolumeOf(group.Name) * weights[i];
                total += weights[i];
            }
            group.Gain = total > 0 ? sum / total : 1;
        }
    }

    public void SwitchTo(AudioSnapshot snapshot) => Blend([snapshot], [1]);
}
