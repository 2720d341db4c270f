using Hearth;

namespace zr;

[ScriptVisible]
public class ShieldManager : Singleton<ShieldManager>
{
    public bool NomralMonsterVisible { get; set; } = true;
    public bool SummonMonsterVisible { get; set; } = true;
    public bool IsHideBulletEffect(Actor? src_actor, Actor? target_actor) => false;
    public bool IsHideBuffEffect(Actor? actor) => false;
    public bool IsHideBeattackEffect(Actor? src_actor, Actor? target_actor) => false;
    public void Reset() { }
}
