using System.Numerics;

namespace zr;

/// <summary>Shortcuts for the combat classes.</summary>
internal static class Fight
{
    /// <summary>Positions are sent in hundredths of a unit.</summary>
    public const float WireScale = 100;

    public static Actor? LocalPlayer => Game.Instance.GetLocalPlayer();

    /// <summary>Whether the local player has a shape other than the mecha form. The buttons then show the skills of that shape.</summary>
    public static bool IsInOtherShape => LocalPlayer is { IsShapeShift: true, IsMechaShift: false };

    /// <summary>Whether the local player may walk off: he is not attacking, or his attack is just ending.</summary>
    public static bool BlowIsOver() => LocalPlayer is { } player && (!player.IsAttacking() || player.IsInSkillActionEndingStage());

    public static Actor? Unit(uint id) => ActorManager.Instance?.GetActor(id);

    public static DBSkillSev.SkillInfoSev? SkillRow(uint id) => DBSkillSev.Instance?.GetSkillInfo(id);

    public static DBDataAllSkill? Catalogue => DBManager.Instance.GetDB<DBDataAllSkill>();

    public static DBSkillSlot? Slots => DBManager.Instance.GetDB<DBSkillSlot>();

    /// <summary>The event bus on which the skill slots notify their buttons of changes.</summary>
    public static ClientEventManager<ClientEvent> SlotEvents => ClientEventManager<ClientEvent>.Instance;

    public static Vector3 Flat(this Vector3 way) => way with { Y = 0 };

    /// <summary>True for another player, and for another player's followers.</summary>
    public static bool BelongsToRemotePlayer(Actor actor) =>
        (actor.IsPlayer() ? actor : actor.ParentActor) is { IsLocalPlayer: false } owner && owner.IsPlayer();

    public static bool IsHidden(Actor actor) => actor.mVisibleCtrl is { IsVisible: false };
}
