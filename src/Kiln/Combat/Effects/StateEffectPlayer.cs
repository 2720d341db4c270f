using Hearth;
using zr;

/// <summary>Effects of a standing model. Not built yet.</summary>
[ScriptVisible]
public class StateEffectPlayer : Behaviour
{
    public bool IsEnable { get; set; } = true;

    public void SetOwner(Actor? actor)
    {
    }

    public void TriggerManual()
    {
    }

    public void ClearEffects()
    {
    }
}
