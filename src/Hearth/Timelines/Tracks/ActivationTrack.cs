namespace Hearth;

/// <summary>Keeps its object active during its clips, and inactive otherwise.</summary>
public sealed class ActivationTrack : TimelineTrack
{
    /// <param name="Start">Start in seconds.</param>
    /// <param name="End">End in seconds; 0 = never.</param>
    public record struct Span([property: Stored] float Start, [property: Stored] float End = 0);

    [Stored] public Span[] Clips { get; set; } = [];

    internal override float End => LastEnd(Clips, static clip => Math.Max(clip.Start, clip.End));

    internal override void AddTo(TimelineGraph graph)
    {
        var (director, duration) = (graph.Director, graph.Director.Duration);
        graph.AddPicture(time => director.GetBinding(this)?.SetActive(IsActive(time, duration)));
    }

    private bool IsActive(float time, float duration)
    {
        foreach (var clip in Clips)
        {
            // Clips that reach the timeline's end stay active in its last picture.
            if (time >= clip.Start && (time < clip.End || clip.End <= 0 || clip.End >= duration))
                return true;
        }
        return false;
    }
}
