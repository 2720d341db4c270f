using System.Numerics;

namespace zr;

/// <summary>Short ways to what all of the fight's classes ask and tell.</summary>
internal static class Fight
{
    /// <summary>Positions travel in hundredths of a unit.</summary>
    public const float WireScale = 100;

    public static Actor? LocalPlayer => Game.Instance.GetLocalPlayer();

    /// <summary>In another shape, but for the mecha form, the local player's buttons are that shape's.</summary>
    public static bool IsInOtherShape => LocalPlayer is { IsShapeShift: true, IsMechaShift: false };

    /// <summary>The local player strikes no blow, or only ends one, and so may set off.</summary>
    public static bool BlowIsOver() => LocalPlayer is { } player && (!player.IsAttacking() || player.IsInSkillActionEndingStage());

    public static Actor? Unit(uint id) => ActorManager.Instance?.GetActor(id);

    public static DBSkillSev.SkillInfoSev? SkillRow(uint id) => DBSkillSev.Instance?.GetSkillInfo(id);

    public static DBDataAllSkill? Catalogue => DBManager.Instance.GetDB<DBDataAllSkill>();

    public static DBSkillSlot? Slots => DBManager.Instance.GetDB<DBSkillSlot>();

    /// <summary>The bus on which the skill slots tell their buttons of changes.</summary>
    public static ClientEventManager<ClientEvent> SlotEvents => ClientEventManager<ClientEvent>.Instance;

    public static void Fire(ClientEvent id) => ClientEventMgr.Instance.FireEvent(id);

    public static void Fire(ClientEvent id, object? argument) => ClientEventMgr.Instance.FireEvent(id, new CEventBaseArgs(argument));

    public static void Tip(string key) => UINotice.Instance.ShowMessage(TextHelper.GetConstText(key));

    /// <summary>Asks a global function of the scripts; the default when it gives no answer.</summary>
    public static T? AskScript<T>(string function, params object?[] args) where T : struct
    {
        var scripts = LuaScriptMgr.Instance;
        return scripts.CallLuaFunction_return(scripts.Lua?.Global, function, args, [typeof(T)]) is [T answer, ..] ? answer : null;
    }

    public static Vector3 Flat(this Vector3 way) => way with { Y = 0 };

    /// <summary>Another player, or what follows one.</summary>
    public static bool BelongsToRemotePlayer(Actor actor) =>
        (actor.IsPlayer() ? actor : actor.ParentActor) is { IsLocalPlayer: false } owner && owner.IsPlayer();

    public static bool IsHidden(Actor actor) => actor.mVisibleCtrl is { IsVisible: false };
}
