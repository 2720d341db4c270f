using Hearth;

/// <summary>Whether a model that is no player's goes on moving while nobody sees it.</summary>
public class AnimationCull : Behaviour
{
    [Stored] public AnimatorCulling CullMode;
}
