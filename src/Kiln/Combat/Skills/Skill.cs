using System.Numerics;
using Hearth;

namespace zr;

/// <summary>One skill of one caster. Not built yet.</summary>
[ScriptVisible]
public class Skill
{
    public uint SkillID => 0;

    public int CurIndex => -1;

    public SkillAction? CurAction => null;

    public float MovingSpeed { get; set; }

    public Vector3 AttackDir { get; set; }

    public uint TargetID { get; set; }

    public SkillAction? GetAction(int index) => null;

    public int GetSkillActionCount() => 0;

    public Vector2 GetAttackRange(int index) => default;

    public bool IsInCD() => false;

    public bool IsNextActionInCD() => false;

    public bool IsMultiAction() => false;

    public bool IsCanCacheNext() => false;

    public bool IsInSkillActionEndingStage() => false;

    public bool IsInBeforeSkillActionEndingStage() => false;

    public void SetCaster(Actor? caster)
    {
    }

    public void Begin()
    {
    }

    public void Update()
    {
    }

    public void Interrupt()
    {
    }

    public void End()
    {
    }
}
