using Hearth;

/// <summary>Whether a non-player model stays animated while it is out of view.</summary>
public class AnimationCull : Behaviour
{
    [Stored] public AnimatorCulling CullMode;
}
