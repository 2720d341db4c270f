using Hearth;
using zr;

/// <summary>Switches a bullet's other components on and off by its attack's clock, and destroys the bullet at the end.</summary>
public class SkillBaseComponent : Behaviour
{
    /// <summary>A component to switch on or off once the delay has passed.</summary>
    public readonly record struct CompEnableOption(Component mkTarget, bool mbEnable, float mfDelayTime);

    private readonly List<CompEnableOption> _waiting = [];

    public SkillAttackInstance? SkillAttackInst { get; private set; }

    public void Init(SkillAttackInstance attack) => SkillAttackInst = attack;

    /// <summary>Switches a component after a delay; until then it is in the opposite state.</summary>
    public void AddCompEnableOption(Component target, bool enable, float delay)
    {
        target.Enabled = !enable;
        _waiting.Add(new CompEnableOption(target, enable, delay));
    }

    /// <param name="elapsed">Seconds since the launch.</param>
    public void UpdateCycle(float elapsed)
    {
        for (var i = 0; i < _waiting.Count; i++)
        {
            var option = _waiting[i];
            if (elapsed < option.mfDelayTime)
                continue;

            _waiting.RemoveAt(i--);
            if (option.mkTarget.IsAlive())
                option.mkTarget.Enabled = option.mbEnable;
        }
    }

    public void DestroyAll()
    {
        Transform.SetParent(null, keepWorldPose: true);
        GetComponent<DelayEnableComponent>()?.Reset();
        EffectEmitter.DestroyHolder(SceneObject);
    }
}
