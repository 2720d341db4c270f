namespace Hearth;

/// <summary>Base of the lines of a timeline; each has one output, which a director binds to an object.</summary>
public abstract class TimelineTrack : DataAsset
{
    /// <summary>Also names the object that it drives, see <see cref="TimelineDirector.References"/>.</summary>
    [Stored] public override string Name { get; set; } = "";

    /// <summary>Of the group that holds it, or none.</summary>
    [Stored] public string? Group { get; set; }

    /// <summary>Seconds at which its last clip ends.</summary>
    internal abstract float End { get; }

    internal abstract void AddTo(TimelineGraph graph);

    private protected static float LastEnd<T>(T[] clips, Func<T, float> endOf)
    {
        var end = 0f;
        foreach (var clip in clips)
            end = Math.Max(end, endOf(clip));
        return end;
    }
}
