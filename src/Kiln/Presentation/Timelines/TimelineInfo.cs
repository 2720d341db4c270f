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

    /// <summary>Chooses the hero together with the gender; 0 for the local player's.</summary>
    public uint Vocation;

    public byte Gender;
}
