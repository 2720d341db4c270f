namespace zr;

/// <summary>The kinds of shadow that an actor can have.</summary>
[Hearth.ScriptVisible]
public enum ShadowType
{
    NONE,

    /// <summary>A soft blob on the ground.</summary>
    FAKE_SHADOW,

    /// <summary>The figure's real outline while one is available; otherwise the blob.</summary>
    REAL_SHADOW,
}
