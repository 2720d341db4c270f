using Hearth;
using zr;

/// <summary>Plays one clip of a model with its effects, in a scene that has not been through the game's start.</summary>
public class TestAnimationCtrl : Behaviour
{
    [Stored] public string AnimationName = "";
    [Stored] public bool m_UseHighEffect = true;

    protected override void OnCreated() => AssemblyBridge.Instance.ComponentEmployer = new ZComponent();

    protected override void OnEnabled()
    {
        SkillEffectPlayer.UseHighEffect = m_UseHighEffect;
        GetComponent<AnimationController>()?.PlayAnimation(AnimationName, 0);
    }
}
