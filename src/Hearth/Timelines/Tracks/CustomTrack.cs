namespace Hearth;

/// <summary>Base of a game's own clips: stored data, from which each run of the timeline creates a behaviour.</summary>
public abstract class ClipAsset : DataAsset
{
    /// <param name="owner">The object that plays the timeline.</param>
    public abstract ClipBehaviour CreateBehaviour(SceneObject owner, IReferenceResolver references);
}

/// <summary>Runs a custom clip during one run of the timeline.</summary>
public abstract class ClipBehaviour
{
    public virtual void OnStarted() { }

    /// <summary>Called when the run is over, whether the clip has started or not.</summary>
    public virtual void OnDestroyed() { }
}

/// <summary>Starts the game's own clips.</summary>
public sealed class CustomTrack : TimelineTrack
{
    /// <param name="Start">Start in seconds.</param>
    public record struct Cue([property: Stored] float Start, [property: Stored] ClipAsset? Asset);

    [Stored] public Cue[] Clips { get; set; } = [];

    internal override float End => LastEnd(Clips, static clip => clip.Start);

    internal override void AddTo(TimelineGraph graph)
    {
        foreach (var clip in Clips)
        {
            if (clip.Asset?.CreateBehaviour(graph.Director.SceneObject, graph.Director) is not { } behaviour)
                continue;
            graph.AddCue(clip.Start, behaviour.OnStarted);
            graph.AddEnding(behaviour.OnDestroyed);
        }
    }
}
