namespace zr;

/// <summary>How an actor's shadow is drawn.</summary>
[Hearth.ScriptVisible]
public enum ShadowType
{
    NONE,

    /// <summary>A soft blob on the ground.</summary>
    FAKE_SHADOW,

    /// <summary>The figure's own outline, for as long as it is granted; the blob otherwise.</summary>
    REAL_SHADOW,
}
