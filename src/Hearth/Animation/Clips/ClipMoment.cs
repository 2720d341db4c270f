namespace Hearth;

/// <summary>A moment of a clip, as a place between two steps of its tracks.</summary>
/// <param name="part">Position in the clip, 0 to 1.</param>
internal struct ClipMoment(float part)
{
    private int _steps;

    public int Before { get; private set; }

    public int After { get; private set; }

    /// <summary>How far the moment is on the way from step <see cref="Before"/> to step <see cref="After"/>, 0 to 1.</summary>
    public float Between { get; private set; }

    /// <summary>Finds the place in a track of this many steps. Tracks with the same number share the result.</summary>
    public void FindIn(int steps)
    {
        if (steps == _steps)
            return;
        _steps = steps;
        var place = part * (steps - 1);
        Before = Math.Clamp((int)place, 0, steps - 1);
        After = Math.Min(Before + 1, steps - 1);
        Between = place - Before;
    }
}
