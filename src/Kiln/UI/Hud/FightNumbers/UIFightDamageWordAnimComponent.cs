using System.Numerics;
using Hearth;

/// <summary>Moves one fight number away from the attacker.</summary>
public partial class UIFightDamageWordAnimComponent : Behaviour
{
    public void Show(
        float displayTimeScale, Vector3 start_worldPosInScene, Vector3 attacker_world_pos, Vector3 defender_world_pos,
        zr.FightEffectHelp.FightEffectType effect_type, Vector2 screen_abs_offset)
    {
    }
}
