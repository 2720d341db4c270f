/*
 * Builds the rules for words that act on the local player or on another actor. PlayerRules and
 * ActorRules run when the static table _rules is built, so their lambdas look up the player,
 * actors and managers only when a command runs. ForPlayer and ForMachine wrap an action in that
 * lookup and differ when it fails: the first does nothing, the second passes the word on to the
 * scripts. The field buffID links "fightingtip" to the timer callback that shows the tip.
 */
using System.Globalization;
using System.Numerics;
using Hearth;
using Kiln;

namespace zr;

// Commands for the local player and for other actors.
public static partial class DebugCommand
{
    private const uint AvatarBuff = 20018, ShiftBuff = 23005;
    /// <summary>
    /// 20,000 / 500 makes 40 steps to a round.
    /// </summary>
    private const float TipRoundInMS = 20_000, TipStepInMS = 500;

    private static Actor? Player => Game.Instance.GetLocalPlayer();

    /// <summary>Runs at each step of the timer of "fightingtip".</summary>
    [ScriptHidden]
    public static void OnFightEffectTimer(float deltatime) => Player?.ShowBuffTip(buffID);

    /// <summary>
    /// A rule whose Ending is GoesOn does its work here, and then ToProcessCommand also hands the
    /// word to the scripts and returns false.
    /// </summary>
    private static CommandRule[] PlayerRules() =>
    [
        ForPlayer("playerai", (player, _) => player.ActiveAI(!player.GetAIEnable())) with { Ending = CommandEnding.GoesOn },
        ForPlayer("localplayerid", (player, call) => call.Print($"type:{player.UID.type},obj_id:{player.UID.obj_idx}")),
        ForPlayer("pos", (player, call) => call.Print("Player Pos:" + player.Position.ToString("0.0#", CultureInfo.InvariantCulture))),
        ForPlayer("attackspeed", (player, call) => player.AttackSpeed = ScaleOf(call)),
        ForPlayer("movespeed", (player, call) => player.SetMoveSpeedScale(ScaleOf(call), 0)),
        ForPlayer("test", (player, call) => player.Alpha = Math.Clamp((call.Lenient<int>() ?? 0) / 255f, 0, 1)) with { Needs = 1 },
        ForPlayer("test_avatar", (player, _) =>
        {
            player.BuffCtrl?.AddBuff(AvatarBuff, 3);
            player.BuffCtrl?.AddBuff(ShiftBuff, 5);
        }) with { Needs = 1 },
        ForPlayer("test_shift", (player, _) =>
        {
            // The buff goes on before the kill, so it is not added to a dead player. Without a
            // BuffCtrl it is skipped, but the kill still takes place.
            player.BuffCtrl?.AddBuff(ShiftBuff, 30);
            player.Kill();
        }) with { Needs = 1 },
        ForPlayer("clearcd", ClearCooldown) with { Needs = 1 },
        ForPlayer("set_mount", (player, call) => player.MountSkinId = call.Number<uint>()) with { Needs = 1, Ending = CommandEnding.GoesOn },
        ForPlayer("rideup", (player, _) => player.mRideCtrl?.Ride(false, null)) with { Ending = CommandEnding.GoesOn },
        ForPlayer("ridedown", (player, _) => player.mRideCtrl?.UnRide(false, null)) with { Ending = CommandEnding.GoesOn },
        ForPlayer("pet_attack_parent_target", SetPetTarget) with { IsPrefix = true, Needs = 1, Ending = CommandEnding.GoesOn },
        ForPlayer("-jumpscene", (player, _) => player.BeginJumpScene("jumpout")),
        ForPlayer("fly", (player, call) => player.MoveCtrl?.SendFly(new Vector3(call.Number<float>(), 0, call.Number<float>(1)))) with { Needs = 2 },
        new("stop_navigate", _ => TargetPathManager.Instance.StopPlayerAndReset(true, true)),
        new("test_fight", ShowBattlePower),
        new("fightingtip", RepeatBuffTip),
        new("setskill", SetSkill) { Needs = 2, EndingWithout = CommandEnding.NotHandled },
        new("newskill", call => RenewSkill(call.Number<uint>())) { Needs = 1 },
    ];

    private static CommandRule[] ActorRules() =>
    [
        ForMachine("fsm_trace", (machine, _) => machine.bIsDebug ^= true),
        ForMachine("fsm_getcurstate", (machine, call) => call.Print("CurState: " + machine.GetCurState()?.Name)),
        new("npc_unload_model", call => LooksOfNpc(call)?.UnloadModel()) { Needs = 1 },
        new("npc_reload_model", call => LooksOfNpc(call)?.ReloadModel()) { Needs = 1 },
    ];

    /// <summary>
    /// Without a player, call.Ending stays as the rule set it, so the word does not fall through to
    /// the scripts on that account.
    /// </summary>
    private static CommandRule ForPlayer(string word, Action<Actor, CommandCall> run) => new(word, call =>
    {
        if (Player is { } player)
            run(player, call);
    });

    /// <summary>The parameters are the actor's type and number, and a third that is ignored.</summary>
    private static CommandRule ForMachine(string word, Action<Machine, CommandCall> run) => new(word, call =>
    {
        // The ignored third parameter still counts: 2, 15, 0 gives UnitID(2, 15, 0), while 2, 15
        // alone gives null. The type has to fit a byte, 0 to 255.
        var id = call.Count == 3 ? new UnitID(call.Number<byte>(), call.Number<uint>(1), 0) : null;
        if (ActorManager.Instance?.GetActor(id)?.ActorMachine?.FSM is { } machine)
            run(machine, call);
        else
            call.Ending = CommandEnding.GoesOn;
    });

    /// <summary>
    /// A missing or empty first parameter means 1, so the bare word sets the scale back to 1; "1.5"
    /// gives 1.5, and malformed text throws.
    /// </summary>
    private static float ScaleOf(CommandCall call) => call.Parameters is [] or ["", ..] ? 1 : call.Number<float>();

    private static AvatarCtrl? LooksOfNpc(CommandCall call) => NpcManager.Instance.GetNpcByNpcId(call.Number<uint>())?.mAvatarCtrl;

    private static void ClearCooldown(Actor player, CommandCall call)
    {
        // A missing or malformed number is looked up as 0 instead of throwing.
        if (SkillCooldownHelper.GetClientCfgCDInfo(call.Lenient<uint>() ?? 0) is { } cooldown)
            player.CDCtrl?.RemoveCD(cooldown);
        // Runs whether or not a cooldown was found above, because the "c:" line addresses the
        // server, which RemoveCD on the client does not.
        call.RunLines("c:#ignore_skill_cd");
    }

    private static void SetPetTarget(Actor player, CommandCall call)
    {
        // The whole chain has to hold: a LocalPlayer, an actor for its pet, and a BehaviourAI with
        // a RunningProperty. Otherwise nothing changes. The parameter 0 switches the flag off, and
        // other numbers, such as 1 or -1, switch it on.
        if (player is LocalPlayer owner
            && ActorManager.Instance?.GetActor(owner.CurrentPet)?.GetAI() is BehaviourAI { RunningProperty: { } property })
            property.IsAttackParentTarget = DBTextResource.ParseI_s(call[0], 0) != 0;
    }

    private static void ShowBattlePower(CommandCall call)
    {
        for (var i = 0; i < call.Count; i++)
        {
            // Unreadable parameters are skipped, not fatal: 100, x, 50 shows two gains, each with
            // its own event.
            if (call.Lenient<int>(i) is not { } gain)
                continue;
            LocalPlayerManager.Instance.TryShowFightRankAnim(gain);
            ClientEventMgr.Fire(ClientEvent.CE_LOCALPLAYER_BATTLE_POWER_CHANGED);
        }
    }

    /// <summary>Each call adds another timer, which never ends.</summary>
    private static void RepeatBuffTip(CommandCall call)
    {
        // Set before the timer starts, since OnFightEffectTimer reads this field at each step.
        // Timers share it, so a later call also changes the tip that earlier timers show.
        buffID = call.Number<uint>();
        _ = new Utils.Timer(TipRoundInMS, true, TipStepInMS, OnFightEffectTimer);
    }

    /// <summary>
    /// The parameters come in the opposite order to the manager's arguments: the second goes
    /// through BtnToOPFlag and is passed first. Either one becomes 0 if it is missing or malformed.
    /// </summary>
    private static void SetSkill(CommandCall call) =>
        SkillManager.Instance.SetOpeningSkill(DBCommandList.BtnToOPFlag(call.Lenient<uint>(1) ?? 0), call.Lenient<uint>() ?? 0, false);

    private static void RenewSkill(uint skill)
    {
        // Clearing has to come first; the other way round, the skill just opened would be cleared
        // again.
        SkillHoleManager.Instance.ClearSkill(skill);
        SkillHoleManager.Instance.OpenNewSkill(skill);
    }
}
