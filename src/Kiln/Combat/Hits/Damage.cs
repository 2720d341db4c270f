using Hearth;

namespace zr;

/// <summary>One hit. Not built yet.</summary>
[ScriptVisible]
public class Damage
{
    public enum EBeattackState { BS_None, BS_BendBack }

    public uint SrcID;

    public uint TargetID;

    public uint SkillID;

    public long DamageValue;

    public uint DamageEffectType;

    public EBeattackState BeattackState;

    public string HitNodeName = "";

    public Actor? src => null;

    public Actor? target => null;
}
