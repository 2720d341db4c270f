using Hearth;

namespace zr;

/// <summary>One cut-scene that is playing or waiting.</summary>
[ScriptVisible]
public class TimelineInfo : TimelineConfig
{
    public TimelineDirector? Director;
    public SceneObject? RelatedSceneObject;
    public Action? FinishCallback;

    /// <summary>The hero's look; null for that of the local player.</summary>
    public AvatarProperty? AvatarProperty;

    /// <summary>The look of the second player, if there are two.</summary>
    public AvatarProperty? AvatarPropertyDouble;

    /// <summary>The vocation of the hero who is shown. If this or the gender is 0, the local player's vocation and gender count.</summary>
    public uint Vocation;

    public byte Gender;
}
