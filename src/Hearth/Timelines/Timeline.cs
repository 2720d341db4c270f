namespace Hearth;

/// <summary>The tracks of a cut-scene, which a <see cref="TimelineDirector"/> plays on its objects.</summary>
public sealed class Timeline : DataAsset
{
    /// <summary>Length in seconds; 0 = until the last clip has ended.</summary>
    [Stored] public float Length { get; set; }

    [Stored] public TimelineTrack[] Tracks { get; set; } = [];

    /// <summary>Actual length in seconds, never infinite.</summary>
    public float Duration
    {
        get
        {
            var end = Length;
            for (var i = 0; Length <= 0 && i < Tracks.Length; i++)
                end = Math.Max(end, Tracks[i].End);
            return float.IsFinite(end) ? Math.Max(end, 0) : 0;
        }
    }
}
