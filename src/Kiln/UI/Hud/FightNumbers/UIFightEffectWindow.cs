using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>The numbers and words that fly up in a fight.</summary>
[ScriptVisible]
public partial class UIFightEffectWindow : UIBaseWindow
{
    /// <summary>The next object of a kind, switched off; none when the window has no such kind.</summary>
    public SceneObject? GetObjectByFightEffectType(FightEffectHelp.FightEffectType type) => null;

    public void SetSceneObjectLayoutLevel(SceneObject? go, int level)
    {
    }

    /// <summary>Where a kind appears for an actor.</summary>
    public static Vector3 GetEffectWorldPosInUIByType(
        Actor? target, FightEffectHelp.FightEffectType effect_type, out Vector3 worldPosInScene, out Vector2 screen_abs_offset)
    {
        (worldPosInScene, screen_abs_offset) = (default, default);
        return default;
    }

    public void HideAllEffect()
    {
    }

    /// <summary>Names a buff that somebody got.</summary>
    public void ShowFightingTip(string tipStr)
    {
    }
}
