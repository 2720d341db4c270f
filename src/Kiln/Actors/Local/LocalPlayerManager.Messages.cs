/*
 * Stores what the server says about the player in LocalActorAttribute and a few fields, then
 * passes it to the actor if the scene has one, and fires events for the rest of the game. The data
 * is kept even without an actor. Attribute messages are taken element by element and passed on
 * once at the end. Messages about health, energy and form can also concern other units, so their
 * handlers compare the uuid with the player's own.
 */
using System.Text;
using Net;
using FightEffectType = zr.FightEffectHelp.FightEffectType;

namespace zr;

/// <summary>Handles the server's messages about the player, such as those about attributes, health and names.</summary>
public partial class LocalPlayerManager
{
    /// <summary>
    /// The values last taken from attribute messages, kept to detect changes. Zero battle power
    /// means that none is known yet; Reset returns all three to zero.
    /// </summary>
    private long _lastBattlePower;
    private long _lastHp;
    private long _lastHpMax;

    public void RegisterAllMessage() => Listen(true);

    public void UnRegisterAllMessage() => Listen(false);

    /// <summary>
    /// One list serves both registering and unregistering, so a handler added here is also removed.
    /// </summary>
    private void Listen(bool on)
    {
        var game = Game.Instance;
        game.Listen<S2CPlayerSyncAttrs>(OnAttributes, on);
        game.Listen<S2CAccGetRandName>(OnRandomName, on);
        game.Listen<S2CNwarHp>(OnLife, on);
        game.Listen<S2CNwarEn>(OnEnergy, on);
        game.Listen<S2CNwarFury>(OnFury, on);
        game.Listen<S2CPlayerLvExp>(OnExperience, on);
        game.Listen<S2CMoney>(OnMoney, on);
        game.Listen<S2CPlayerWlv>(OnWorldLevel, on);
        game.Listen<S2CPlayerChangeName>(OnRenamed, on);
        game.Listen<S2CNwarRescue>(Ignore, on);
        game.Listen<S2CPlayerLvpointInfo>(OnLevelPoints, on);
        game.Listen<S2CGoodsAddHp>(OnHealed, on);
        game.Listen<S2CNwarBuffAddEn>(OnEnergyGained, on);
        game.Listen<S2CNwarDodgeMove>(OnDodges, on);
        game.Listen<S2CNwarHenshin>(OnForm, on);
    }

    private void OnAttributes(S2CPlayerSyncAttrs message)
    {
        foreach (var element in message.attr_elm)
            TakeAttribute(element.attr, element.value);
        // Passed on after the loop, so that health and its maximum are compared as a pair even
        // when both change in one message.
        if (Player is { } player)
            PassAttributesTo(player);
        ClientEventMgr.Fire(ClientEvent.EC_PLAYER_ATTRS_UPDATE);
    }

    private void TakeAttribute(uint id, long value)
    {
        // An attribute seen for the first time is added; a known one is changed in place.
        if (LocalActorAttribute.Attribute.GetAttr(id) is { } known)
            known.Value = value;
        else
            LocalActorAttribute.Attribute.Add(id, value, true, 0);

        // The speed arrives in hundredths: 450 becomes 4.5.
        if (id == GameConst.AR_SPEED_FINAL)
            Player?.SetFinalSpeed(value * 0.01f);
        if (id != GameConst.AR_BAT_PW)
            return;
        // The first value after a reset is stored without being shown, as is a zero. Going from
        // 1000 to 1200 queues 200, and from 1200 to 1150 queues -50. The comparison must come
        // before the old value is overwritten below.
        if (value != 0 && _lastBattlePower != 0 && value != _lastBattlePower)
            TryShowFightRankAnim(value - _lastBattlePower);
        LocalActorAttribute.BattlePower = _lastBattlePower = value;
    }

    private void PassAttributesTo(Player player)
    {
        // OnLife changes HP without touching _lastHp, so health that it has set also counts as a
        // change here.
        var life = (LocalActorAttribute.HP, LocalActorAttribute.HPMax);
        var hasLifeChanged = life != (_lastHp, _lastHpMax);
        (_lastHp, _lastHpMax) = life;
        ShowDataOn(player);
        if (hasLifeChanged)
        {
            // Setting the life refreshes the bars.
            player.CurLife = life.HP;
            player.FullLife = life.HPMax;
            ClientEventMgr.Fire(ClientEvent.CE_LOCAL_PLAYER_HP_CHANGED);
        }

        player.UpdateFollowActorAttribute();
    }

    /// <summary>
    /// Also called by OnExperience, after it has stored the new level and experience.
    /// </summary>
    private void ShowDataOn(Actor player)
    {
        player.SetActorAttribute(LocalActorAttribute);
        ClientEventMgr.Fire(ClientEvent.CE_ACTOR_BASEINFO_UPDATE, new CEventActorArgs(player));
    }

    private void OnLife(S2CNwarHp message)
    {
        var isOwn = message.uuid == Uuid;
        if (isOwn)
            LocalActorAttribute.HP = message.hp;
        if (ActorManager.Instance?.GetPlayer(message.uuid) is { } actor)
        {
            // The maximum is raised first, so that current health does not exceed it: with a
            // maximum of 1000, a message of 1200 sets both to 1200.
            if (message.hp > actor.FullLife)
                actor.FullLife = message.hp;
            actor.CurLife = message.hp;
        }
        else
        {
            // With no player actor for the uuid, the health goes to the unit's record, if there is
            // one.
            InstanceHelper.GetWildUnit(message.uuid)?.TakeHealth(message.hp);
        }

        // Fired last, when both the stored data and the actor have the new health.
        if (isOwn)
            ClientEventMgr.Fire(ClientEvent.CE_LOCAL_PLAYER_HP_CHANGED);
    }

    private void OnEnergy(S2CNwarEn message)
    {
        if (message.uuid == Uuid)
        {
            LocalActorAttribute.MP = message.en;
            ClientEventMgr.Fire(ClientEvent.CE_LOCAL_PLAYER_MP_CHANGED);
        }

        // Unlike health, energy is not passed to a record when there is no actor.
        if (ActorManager.Instance?.GetPlayer(message.uuid) is not { } actor)
            return;
        if (message.en > actor.FullMp)
            actor.FullMp = message.en;
        actor.CurMp = message.en;
    }

    /// <summary>
    /// Keeps the message's own list, which GetFuryBySkillHole searches and Reset clears.
    /// </summary>
    private void OnFury(S2CNwarFury message) => _fury = message.fury;

    private void OnDodges(S2CNwarDodgeMove message)
    {
        // The stored count is capped by the configured maximum: with a maximum of 3, a message of
        // 5 stores 3.
        DodgeCount = (int)Math.Min(message.times, GameConstHelper.GetInt("GAME_DODGE_MOVE_MAX_TIMES"));
        ClientEventMgr.FireWith(ClientEvent.SKILL_DODGE_COUNT_CHANG, message.times);
    }

    private void OnWorldLevel(S2CPlayerWlv message)
    {
        (WorldLevel, LimitLevel, HiBreak) = (message.wlv, message.limit_lv, message.limit_hilv);
        ClientEventMgr.Fire(ClientEvent.CE_WORLD_LEVEL_UPDATE);
    }

    private void OnLevelPoints(S2CPlayerLvpointInfo message)
    {
        ReaminLvPoint = message.remain;
        ClientEventMgr.Fire(ClientEvent.EC_PLAYER_LV_POINT_UPDATE);
    }

    /// <summary>
    /// The name arrives as UTF-8 bytes; a missing one becomes an empty string.
    /// </summary>
    private static void OnRandomName(S2CAccGetRandName message) =>
        ClientEventMgr.FireWith(ClientEvent.CE_RANDNAME_UPDATE, Encoding.UTF8.GetString(message.name ?? []));

    private static void OnRenamed(S2CPlayerChangeName message)
    {
        // The plain name is stored before the notice and the event, so that listeners can already
        // read it.
        var name = Game.Instance.LocalPlayerName = TextHelper.PlainName(message.name);
        UINotice.Instance.ShowMessage(TextHelper.GetConstText("ROLE_RENAME_SUCC") + name);
        ClientEventMgr.Fire(ClientEvent.CE_ACTOR_BASEINFO_UPDATE, new CEventActorArgs(Player));
    }

    /// <summary>
    /// Shows the number and changes no health; the new health arrives through OnLife.
    /// </summary>
    private static void OnHealed(S2CGoodsAddHp message)
    {
        if (Player is { } player && !player.IsDead())
            player.ShowDamageEffect(FightEffectType.AddHp, 0, message.hp);
    }

    private static void OnEnergyGained(S2CNwarBuffAddEn message)
    {
        if (message.uuid == Uuid && Player is { } player && !player.IsDead())
            player.ShowDamageEffect(FightEffectType.AddMp, 0, message.en);
    }

    private static void OnForm(S2CNwarHenshin message)
    {
        // Any value other than 1 means the normal form.
        var isMecha = message.is_henshin == 1;
        var actor = message.uuid == Uuid ? Player : ActorManager.Instance?.GetPlayer(message.uuid);
        actor?.mAvatarCtrl?.CurShowType = isMecha ? AvatarShowType.MECHA : AvatarShowType.NORMAL;
        // The last scene's actor may still be there while the new one waits to be made.
        BuffCtrl.QueuedUnit(message.uuid)?.AOIPlayer?.isHenshin = isMecha;
    }

    /// <summary>
    /// Takes the message and does nothing with it.
    /// </summary>
    private static void Ignore(S2CNwarRescue message)
    {
    }
}
