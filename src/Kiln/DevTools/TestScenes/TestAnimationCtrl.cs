using Hearth;
using zr;

/// <summary>Plays a clip of a model with its effects, in a scene opened without starting the game.</summary>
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
