namespace Hearth;

/// <summary>Lets a text redraw its letters for a scaled object, but only once the scale has settled.</summary>
internal struct SteadyScale()
{
    private const int FramesAtRest = 5;
    private const float SmallestChange = 0.01f;

    private float _drawn = 1;
    private int _since;
    private bool _isWaiting;

    /// <summary>The scale at which letters are drawn.</summary>
    public float Value { get; private set; } = 1;

    /// <summary>Notes the scale at which the text is shown; 0 = rotated or stretched, which no scale makes sharp.</summary>
    /// <returns>Whether to start calling <see cref="TryTake"/> in every frame.</returns>
    public bool Follow(float scale)
    {
        scale = scale <= 0 ? 1 : Math.Clamp(scale, 0.25f, 4);
        if (MathF.Abs(scale - _drawn) > SmallestChange)
            (_drawn, _since) = (scale, Application.Clock.FrameCount);
        if (_isWaiting || MathF.Abs(_drawn - Value) <= SmallestChange)
            return false;
        return _isWaiting = true;
    }

    public bool TryTake()
    {
        if (Application.Clock.FrameCount - _since < FramesAtRest)
            return false;
        _isWaiting = false;
        Value = _drawn;
        return true;
    }
}
