namespace Hearth;

/// <summary>Plays sounds through the audio source of its object, or else through a temporary one.</summary>
public sealed class AudioTrack : TimelineTrack
{
    /// <summary>A sound that plays to its end or the timeline's.</summary>
    public sealed class Cue
    {
        [Stored] public float Start { get; set; }

        [Stored] public Sound? Sound { get; set; }

        [Stored] public float Volume { get; set; } = 1;
    }

    [Stored] public bool Mute { get; set; }

    /// <summary>Factor for the volume of each sound that the track starts.</summary>
    public float Volume { get; set; } = 1;

    [Stored] public Cue[] Clips { get; set; } = [];

    internal override float End => LastEnd(Clips, static clip => clip.Start + (clip.Sound?.Length ?? 0));

    internal override void AddTo(TimelineGraph graph)
    {
        var director = graph.Director;
        var bound = director.GetBinding(this)?.GetComponent<AudioSource>();
        var source = bound ?? director.SceneObject.AddComponent<AudioSource>();
        graph.AddPicture(_ => source.Mute = Mute);
        foreach (var clip in Clips)
            graph.AddCue(clip.Start, () => source.PlayOnce(clip.Sound, clip.Volume * Volume));
        graph.AddEnding(source.Stop);
        if (bound is null)
            graph.AddEnding(() => Destroy(source));
    }
}
