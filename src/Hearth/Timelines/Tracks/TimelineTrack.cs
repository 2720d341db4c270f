namespace Hearth;

/// <summary>Base of a timeline's tracks; a director binds each to one object.</summary>
public abstract class TimelineTrack : DataAsset
{
    /// <summary>The track's name, which also refers to the object that it drives; see <see
    /// cref="TimelineDirector.References"/>.</summary>
    [Stored] public override string Name { get; set; } = "";

    /// <summary>Name of the track's group, or null.</summary>
    [Stored] public string? Group { get; set; }

    /// <summary>Time at which the track's last clip ends, in seconds.</summary>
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
