/*
 * Decides who may strike whom. IsCanAttack asks IsEnemyRelation first, then whether the defender
 * can be hit; the friend relation only picks the tip there. Both relations sort the pair by
 * players and monsters, then go by camps alone or, between two players where the scene uses PK
 * modes, by the attacker's mode as well. Refusals go through Refuse, which switches the caller's
 * flag off so that one question shows one tip at most. Attacker and defender can't be swapped
 * freely, since the answers may differ.
 */
using static zr.GameConst;

namespace zr;

public partial class PKModeManagerEx
{
    private const uint FirstMonsterId = 10_000;
    private const uint LastMonsterId = 999_999;

    /// <summary>Whether the id belongs to one of the server's monsters.</summary>
    public bool IsMonster(uint uuid) => uuid is >= FirstMonsterId and <= LastMonsterId;

    /// <summary>
    /// Compares ids, so two objects for the same unit count as one; two nulls are equal too.
    /// </summary>
    public bool IsEqualActor(Actor? attacker, Actor? defender) =>
        attacker == defender || (attacker != null && attacker.UID.obj_idx == defender?.UID.obj_idx);

    public bool IsLocalPlayerCanAttackActor(Actor? actor, ref bool show_tips) => IsCanAttack(Fight.LocalPlayer, actor, ref show_tips);

    public bool IsActorCanAttackLocalPlayer(Actor? actor, ref bool show_tips) => IsCanAttack(actor, Fight.LocalPlayer, ref show_tips);

    /// <summary>Whether the defender is an enemy who can be hit now. A refusal shows its reason while tips are on, then turns them off.</summary>
    public bool IsCanAttack(Actor? attacker, Actor? defender, ref bool show_tips)
    {
        if (attacker == null || defender == null)
            return false;
        // If the enemy check has already shown a tip, the flag is off and no second one follows.
        // The result is false either way.
        if (!IsEnemyRelation(attacker, defender, ref show_tips))
            return show_tips && IsFriendRelation(attacker, defender) && Refuse("SKILL_CANNT_ATTACK_FRIEND", ref show_tips);
        if (defender.CanBeHited())
            return true;

        var isJustRevived = defender.IsPlayer() && defender.BuffCtrl?.HasActive(_reviveBuffId) == true;
        return Refuse(isJustRevived ? "TRY_ATTACK_PLAYER_IN_REVIVE_BUFF" : "TRY_ATTACK_TARGET_IN_CANT_BE_HITED", ref show_tips);
    }

    /// <summary>Whether the defender is the attacker's enemy. With tips on, players on a safe map are no enemies, not even in a PvP area.</summary>
    public bool IsEnemyRelation(Actor? attacker, Actor? defender, ref bool show_tips)
    {
        if (attacker == null || defender == null)
            return false;
        if (show_tips && defender.IsPlayer() && (ScenePKType is SCENE_PK_PVE or SCENE_PK_SAFE || IsInSafeArea))
            return Refuse("NO_BATTLE_IN_SAFE_SCENE", ref show_tips);
        if (IsEqualActor(attacker, defender))
            return false;
        // Among attackers who aren't players, only monsters have enemies, namely players who don't
        // share their camp.
        if (!attacker.IsPlayer())
            return IsMonster(attacker.UID.obj_idx) && defender.IsPlayer() && !ShareCamp(attacker, defender);
        // A monster of camp 0 shares a camp with nobody, so it is an enemy to players of any camp.
        if (IsMonster(defender.UID.obj_idx))
            return !ShareCamp(attacker, defender);
        if (!_mayAttackPlayers || !defender.IsPlayer() || attacker is not Player striker || defender is not Player struck)
            return false;
        if (!SceneHelp.Instance.UsePKMode)
            return !ShareCamp(attacker, defender);
        // Asked before the mode, so even PK_MODE_KILLER doesn't reach a protected player.
        if (IsTooWeak(struck, striker))
            return Refuse("LOW_LEVEL_PLAYER_PROTECK", ref show_tips);
        if (IsEnemyByMode(striker, struck))
            return true;
        return show_tips && Refuse(IsFriendRelation(attacker, defender) ? "SKILL_CANNT_ATTACK_FRIEND" : "NO_DAMAGE_PK_MODE", ref show_tips);
    }

    public bool IsFriendRelation(Actor? attacker, Actor? defender)
    {
        if (attacker == null || defender == null || IsEqualActor(attacker, defender))
            return false;

        var shareCamp = ShareCamp(attacker, defender);
        if (!SceneHelp.Instance.UsePKMode || (attacker.IsPlayer() && !defender.IsPlayer()))
            return shareCamp;
        if (attacker.IsPlayer())
            return attacker is Player one && defender is Player other && (shareCamp || IsFriendByMode(one, other));
        if (!IsMonster(attacker.UID.obj_idx))
            return false;
        // A monster of camp 0 takes one of camp 3 for a friend, but not the reverse.
        return IsMonster(defender.UID.obj_idx) ? attacker.Camp == 0 || shareCamp : defender.IsPlayer() && shareCamp;
    }

    /// <summary>Returns the result unchanged: no mode changes it afterwards.</summary>
    public bool PostProcessEnemyRelation(uint mode, Actor? attacker, Actor? defender, bool result) => result;

    /// <inheritdoc cref="PostProcessEnemyRelation"/>
    public bool PostProcessFriendRelation(uint mode, Actor? attacker, Actor? defender, bool result) => result;

    /// <summary>
    /// Camp 0 counts as no camp, so two units with 0 don't share one.
    /// </summary>
    private static bool ShareCamp(Actor one, Actor other) => one.Camp != 0 && one.Camp == other.Camp;

    private static bool AreMates(Player one, Player other) =>
        (one.TeamId != 0 && one.TeamId == other.TeamId) || (one.GuildId != 0 && one.GuildId == other.GuildId);

    private static bool ShareServer(Actor one, Actor other) => SpanServerManager.Instance.IsInSameServer(one.UID.obj_idx, other.UID.obj_idx);

    private static bool IsEnemyByMode(Player attacker, Player defender)
    {
        var isInnocent = defender.NameColor == NAME_COLOR_WHITE;
        // Outweighs team and guild in the peace and friendly modes. In friendly mode such a mate
        // is foe and friend at once, and IsCanAttack goes by the enemy answer, which it asks
        // first.
        var isOutlaw = !isInnocent && defender.GetPKMode() == PK_MODE_KILLER;
        // In peace mode a white name is spared, an outlaw is a foe, and any other coloured name is
        // a foe unless he is a mate.
        return attacker.GetPKMode() switch
        {
            PK_MODE_PEACE => isOutlaw || !(isInnocent || AreMates(attacker, defender)),
            PK_MODE_FRIENDLY => isOutlaw || !AreMates(attacker, defender),
            PK_MODE_KILLER => true,
            PK_MODE_DEFEND => false,
            PK_MODE_ATTACK => attacker.Camp != defender.Camp,
            PK_MODE_SERVER => !ShareServer(attacker, defender),
            var mode => UnknownMode(mode),
        };
    }

    /// <summary>
    /// PK_MODE_ATTACK compares camps directly, unlike ShareCamp, so two players of camp 0 are
    /// friends here.
    /// </summary>
    private static bool IsFriendByMode(Player attacker, Player defender) => attacker.GetPKMode() switch
    {
        PK_MODE_PEACE or PK_MODE_KILLER or PK_MODE_DEFEND => false,
        PK_MODE_FRIENDLY => AreMates(attacker, defender),
        PK_MODE_ATTACK => attacker.Camp == defender.Camp,
        PK_MODE_SERVER => ShareServer(attacker, defender),
        var mode => UnknownMode(mode),
    };

    /// <summary>An unknown mode makes nobody a foe or a friend. It is logged once, since name plates and AIs keep asking for every pair.</summary>
    private static bool UnknownMode(uint mode)
    {
        if (Instance._unknownModes.Add(mode))
            GameDebug.LogError($"exception pk_mode {mode}");
        return false;
    }

    /// <summary>
    /// Covers only white names, on a known map type other than SCENE_PK_DANGER and outside a PK
    /// area. If mGamePKLvProtect were 50, a defender of level 30 would be protected from attackers
    /// of level 80 and up.
    /// </summary>
    private bool IsTooWeak(Player defender, Player attacker) =>
        SceneHelp.Instance.PKLevelLimit && attacker.Level >= defender.Level + mGamePKLvProtect && defender.NameColor == NAME_COLOR_WHITE
        && ScenePKType is not (null or SCENE_PK_DANGER) && !IsInPKArea;

    private bool Refuse(string tip, ref bool showTips)
    {
        if (showTips)
            Tip(tip);
        // The assignment yields false, so callers can return the refusal directly. Whoever wants
        // tips next time must set the flag again.
        return showTips = false;
    }
}
