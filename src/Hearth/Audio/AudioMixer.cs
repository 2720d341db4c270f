namespace Hearth;

/// <summary>A part of the mix with its own volume.</summary>
public sealed class AudioMixerGroup : Asset
{
    /// <summary>Volume that the mixer's snapshots give to the group.</summary>
    public float Gain { get; internal set; } = 1;
}

/// <summary>Volume of one group in a snapshot.</summary>
public sealed class AudioGroupVolume
{
    [Stored] public string Group { get; set; } = "";

    [Stored] public float Volume { get; set; } = 1;
}

/// <summary>A named table of group volumes; missing groups have full volume.</summary>
public sealed class AudioSnapshot
{
    [Stored] public string Name { get; set; } = "";

    [Stored] public List<AudioGroupVolume> Volumes { get; set; } = [];

    internal float VolumeOf(string group) => Volumes.Find(volume => volume.Group == group)?.Volume ?? 1;
}

/// <summary>The sound groups below "Master", with snapshots of their volumes to switch and blend.</summary>
public sealed class AudioMixer : DataAsset
{
    public const string Master = "Master";

    private readonly List<AudioMixerGroup> _groups = [];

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

    /// <summary>Until a snapshot is chosen, all groups have full volume.</summary>
    [Stored] public List<AudioSnapshot> Snapshots { get; set; } = [];

    /// <summary>Finds groups by name; "Master" means all of them.</summary>
    public IReadOnlyList<AudioMixerGroup> FindGroups(string name) =>
        name == Master ? _groups : _groups.FindAll(group => group.Name == name);

    public AudioSnapshot? FindSnapshot(string name) => Snapshots.Find(snapshot => snapshot.Name == name);

    /// <summary>Sets all volumes at once to a weighted mean of snapshots.</summary>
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
