namespace Hearth;

/// <summary>What happens when in a cut-scene; a <see cref="TimelineDirector"/> plays it on its objects.</summary>
public sealed class Timeline : DataAsset
{
    /// <summary>Seconds; 0 = until the last clip has ended.</summary>
    [Stored] public float Length { get; set; }

    [Stored] public TimelineTrack[] Tracks { get; set; } = [];

    /// <summary>In seconds, and never endless.</summary>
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
