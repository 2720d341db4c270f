namespace Hearth;

/// <summary>Lets a text draw its letters anew for a scaled object, but only once the scale has come to rest.</summary>
internal struct SteadyScale()
{
    private const int FramesAtRest = 5;
    private const float SmallestChange = 0.01f;

    private float _drawn = 1;
    private int _since;
    private bool _isWaiting;

    /// <summary>What the letters are drawn for.</summary>
    public float Value { get; private set; } = 1;

    /// <summary>Notes the scale at which the text is shown; 0 = turned, which no scale makes sharp.</summary>
    /// <returns>True when <see cref="TryTake"/> should be asked from now on.</returns>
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
