using Hearth;
using zr;

/// <summary>Effects of a model's movements. Not built yet.</summary>
[ScriptVisible]
public class SkillEffectPlayer : Behaviour
{
    public int mOrder;

    public string mLayer = "Default";

    public bool IsEnable { get; set; } = true;

    public TriggerSetting[]? TriggerSettings { get; set; }

    public void SetOwner(Actor? actor)
    {
    }

    public void OnFrameHit(object? trigger_setting)
    {
    }

    public void PlayEffect(string aniName)
    {
    }

    public void PlayEffectWithNoActor(string aniName)
    {
    }

    public void ClearEffects(bool only_interrput)
    {
    }
}
