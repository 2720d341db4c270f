namespace Hearth;

/// <summary>Base of the clips that a game brings itself: stored fields, of which each playing makes a behaviour.</summary>
public abstract class ClipAsset : DataAsset
{
    /// <param name="owner">The object that plays the timeline.</param>
    public abstract ClipBehaviour CreateBehaviour(SceneObject owner, IReferenceResolver references);
}

/// <summary>What a custom clip does in one playing.</summary>
public abstract class ClipBehaviour
{
    public virtual void OnStarted() { }

    /// <summary>The playing is over, whether the clip has started or not.</summary>
    public virtual void OnDestroyed() { }
}

/// <summary>Starts the game's own clips.</summary>
public sealed class CustomTrack : TimelineTrack
{
    /// <param name="Start">Seconds.</param>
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
