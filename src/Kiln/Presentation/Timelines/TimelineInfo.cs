using Hearth;

namespace zr;

/// <summary>One cut-scene that plays or waits for its turn.</summary>
[ScriptVisible]
public class TimelineInfo : TimelineConfig
{
    public TimelineDirector? Director;
    public SceneObject? RelatedSceneObject;
    public Action? FinishCallback;

    /// <summary>How the hero looks; none = as the local player does.</summary>
    public AvatarProperty? AvatarProperty;

    /// <summary>How the second of two players looks.</summary>
    public AvatarProperty? AvatarPropertyDouble;

    /// <summary>With the gender it chooses the hero; 0 for the local player's.</summary>
    public uint Vocation;

    public byte Gender;
}
