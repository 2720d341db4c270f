using System.Numerics;
using Hearth;
using static zr.FightEffectHelp;

namespace zr.ui.wui;

/// <summary>The numbers and words that fly up in a fight.</summary>
[ScriptVisible]
public partial class UIFightEffectWindow : UIBaseWindow
{
    private const int LevelCount = 5;

    /// <summary>Visible objects per kind: for damage dealt, and for all other kinds.</summary>
    private const int Many = 20;
    private const int Few = 5;

    /// <summary>The screen size for which the table's offsets are made.</summary>
    private static readonly Vector2 _referenceScreen = new(1280, 720);

    /// <summary>The copies of one kind, used in turn: the next call takes the oldest, even if it is still flying.</summary>
    public class FightEffectItemStruct(string name, int ringSize)
    {
        public readonly string m_name = name;

        public SceneObject? m_obj;

        private readonly SceneObject?[] _copies = new SceneObject?[ringSize];
        private int _next;

        /// <summary>The next copy, hidden.</summary>
        public SceneObject? CurObj
        {
            get
            {
                if (!m_obj.IsAlive())
                    return null;
                if (!_copies[_next].IsAlive())
                    FillRing(m_obj);
                var copy = _copies[_next]!;
                _next = (_next + 1) % _copies.Length;
                copy.GetOrAddComponent<DelayEnableComponent>().Reset();
                copy.SetActive(false);
                return copy;
            }
        }

        /// <summary>Creates all copies when the kind is first used, so that none is made later in a fight.</summary>
        private void FillRing(SceneObject template)
        {
            for (var i = 0; i < _copies.Length; i++)
            {
                if (!_copies[i].IsAlive())
                    _copies[i] = EngineObject.Clone(template, template.Transform.Parent);
            }
        }
    }

    private readonly Dictionary<FightEffectType, FightEffectItemStruct> _kinds = new()
    {
        [FightEffectType.EnemyDamage] = new("EnemyDamage", Many),
        [FightEffectType.Attendant_damage] = new("AttendantDamage", Many),
        [FightEffectType.CriticEnemyDamage] = new("CritEnemyDamage", Many),
        [FightEffectType.CriticAttendantDamage] = new("CriticAttendantDamage", Many),
        [FightEffectType.Mercenary_damage_1] = new("MercenaryDamage1", Many),
        [FightEffectType.CriticMercenaryDamage_1] = new("CriticMercenaryDamage1", Many),
        [FightEffectType.Mercenary_damage_2] = new("MercenaryDamage2", Many),
        [FightEffectType.CriticMercenaryDamage_2] = new("CriticMercenaryDamage2", Many),
        [FightEffectType.OurDamage] = new("OurDamage", Few),
        [FightEffectType.BounceDamage] = new("BounceDamage", Few),
        [FightEffectType.Dodge] = new("Dodge", Few),
        [FightEffectType.AbsoluteDoge] = new("AbsoluteDoge", Few),
        [FightEffectType.Parry] = new("Parry", Few),
        [FightEffectType.Invincible] = new("Invincible", Few),
        [FightEffectType.Accelerate] = new("Accelerate", Few),
        [FightEffectType.AddHp] = new("AddHP", Few),
        [FightEffectType.AddMp] = new("AddMP", Few),
        [FightEffectType.AddExp] = new("AddEXP", Few),
        [FightEffectType.AddSp] = new("AddSP", Few),
        [FightEffectType.AttackSp] = new("AttackSp", Few),
        [FightEffectType.Immune] = new("Immune", Few),
        [FightEffectType.OneHitKill] = new("OneHitKill", Few),
        [FightEffectType.DamageDrain] = new("DamageDrain", Few),
        [FightEffectType.FollowAttack] = new("FollowAttack", Few),
    };

    /// <summary>Parents of the objects; higher levels cover lower ones.</summary>
    private readonly Transform?[] _levels = new Transform?[LevelCount];

    public override void InitUI()
    {
        foreach (var kind in _kinds.Values)
        {
            kind.m_obj = FindChild(kind.m_name);
            kind.m_obj.SetShown(false);
        }
        for (var level = 0; level < LevelCount; level++)
            _levels[level] = mUIObject.FindPart($"LayoutLevel_{level}");
        MakeTips();
        base.InitUI();
    }

    /// <summary>The next object of a kind, hidden; null if the window lacks the kind.</summary>
    public SceneObject? GetObjectByFightEffectType(FightEffectType type) => _kinds.GetValueOrDefault(type)?.CurObj;

    public void SetSceneObjectLayoutLevel(SceneObject? go, int level)
    {
        if (!go.IsAlive() || level is < 0 or >= LevelCount || _levels[level] is not { } parent)
            return;
        go.Transform.SetParent(parent);
        go.Transform.LocalPosition = parent.LocalPosition;
        go.Transform.LocalScale = parent.LocalScale;
        go.Transform.LocalRotation = parent.LocalRotation;
    }

    public void HideAllEffect()
    {
        foreach (var level in _levels)
        {
            for (var i = 0; i < level?.ChildCount; i++)
                level.GetChild(i).SetShown(false);
        }
    }

    /// <summary>Where a number or word appears for an actor, in the world of the interface's camera.</summary>
    /// <param name="target">The actor that was hit.</param>
    /// <param name="effect_type">The kind of number or word.</param>
    /// <param name="worldPosInScene">Receives the position of the bone from which the number rises; zero if its place on the screen is fixed.</param>
    /// <param name="screen_abs_offset">Receives the offset in pixels; for a kind with a fixed place on the screen, that place.</param>
    public static Vector3 GetEffectWorldPosInUIByType(
        Actor? target, FightEffectType effect_type, out Vector3 worldPosInScene, out Vector2 screen_abs_offset)
    {
        (worldPosInScene, screen_abs_offset) = (default, default);
        if (target?.transform is not { } body || !body.IsAlive() || UIMainCtrl.MainCam is not { } interfaceCamera)
            return default;
        var row = DBFightFlyWord.Instance.GetFightFlyWordInfo((int)effect_type);
        var offset = row is null ? Vector2.Zero : new Vector2(row.XOffset, row.YOffset) / _referenceScreen;
        var screen = Vector3.Zero;
        if (row is { IsScreenCenterBone: true })
        {
            screen_abs_offset = (offset + new Vector2(0.5f)) * interfaceCamera.PixelRect.Size;
        }
        else
        {
            worldPosInScene = ((row is null ? null : target.GetSlotTransform(row.Bone)) ?? body).Position;
            if (Game.Instance.MainCamera is not { } camera)
                return default;
            screen = camera.WorldToScreen(worldPosInScene);
            screen_abs_offset = offset * camera.PixelRect.Size;
        }
        return interfaceCamera.ScreenToWorld(screen + new Vector3(screen_abs_offset, 0)) with { Z = 0 };
    }
}
