/*
 * Copies a brief from the server into an actor's attributes, look, icons and mount. WildPlayerInfo
 * calls ApplyAtCreation for a new actor, and ApplyToRemote when a brief arrives later or has
 * replaced the one the actor was ordered with. ApplyToRemote and ApplyToLocal share the steps
 * Dress, ApplyStanding, ApplyWar and ApplyMount; the local variant also updates the stored
 * attributes and the models in windows. The war part of a brief may be missing, and each step that
 * reads it allows for that.
 */
using System.Text;
using Net;

namespace zr;

/// <summary>Applies the server's public description of a player to that player's actor.</summary>
internal static class PlayerBriefs
{
    /// <summary>Applies the values that the actor was not created with.</summary>
    public static void ApplyAtCreation(Actor actor, PkgPlayerBrief brief)
    {
        if (brief.war is { } war)
        {
            foreach (var element in war.attr_elm)
            {
                // Mana starts full, as its maximum is used for both values. Life does not: with a
                // maximum of 500 and war.hp of 200, the actor starts at 200 of 500.
                if (element.attr == GameConst.AR_MAX_HP)
                    actor.FullLife = element.value;
                else if (element.attr == GameConst.AR_MAX_MP)
                    actor.CurMp = actor.FullMp = element.value;
            }

            actor.CurLife = war.hp;
        }

        actor.UpdateNameColor(brief.name_color);
        if (brief.war is not null)
            actor.UpdateByBitState(brief.bit_states);
    }

    public static void ApplyToRemote(Actor actor, PkgPlayerBrief brief)
    {
        actor.ActorAttribute.State = brief.state;
        Dress(actor, brief, []);
        ApplyStanding(actor, brief);
        actor.UpdateAssistIcon();
        if (brief.war is { } war)
            actor.CurLife = war.hp;
        ApplyWar(actor, brief);
        actor.SetHeadIcons(Actor.EHeadIcon.PEAK);
        ApplyMount(actor, brief);
    }

    /// <summary>Applies a brief to the local player, except health, which comes in other messages.</summary>
    public static void ApplyToLocal(LocalPlayer player, PkgPlayerBrief brief)
    {
        var data = LocalPlayerManager.Instance.LocalActorAttribute;
        // Selects the window models that show this player and are marked to follow him; null if
        // there is no actor manager, which the next line turns into an empty array.
        var mirrors = ActorManager.Instance?.ClientModelSet.Values.Where(model => model.RawUID == brief.uuid && model.UpdateWithRawActor);
        Dress(player, brief, [.. mirrors ?? []]);
        ApplyStanding(player, brief);

        // Every message about attributes copies LocalActorAttribute to the actor, so it must hold the same values.
        LocalPlayerManager.Instance.GuildID = player.GuildId;
        (data.GuildName, data.Honor, data.Title) = (player.GuildName, brief.honor, brief.title);
        (data.TransferLv, data.AssistUUID) = (brief.transfer, brief.assist_uuid);

        // Must be read before ApplyWar, which overwrites it. A change from 0 to 5 updates the
        // escort and opens its window, 5 to 0 only updates it, and 5 to 5 does neither.
        var oldEscort = player.ActorAttribute.EscortId;
        ApplyWar(player, brief);
        var escort = data.EscortId = player.ActorAttribute.EscortId;
        if (escort != oldEscort)
        {
            player.UpdateEscortNPC();
            if (escort != 0)
                RouterManager.Instance.GenericGoToSysWindow(GameConst.SYS_OPEN_QUEST_ESCORT);
        }
        player.SetHeadIcons(Actor.EHeadIcon.PEAK);

        ApplyMount(player, brief);
        // Fired last, so that listeners find the whole brief applied.
        ClientEventMgr.Fire(ClientEvent.CE_LOCALPLAYER_AOI_INFO_CHANGE);
    }

    /// <param name="mirrors">Figures in windows that follow the actor's look.</param>
    private static void Dress(Actor actor, PkgPlayerBrief brief, Actor[] mirrors)
    {
        // The two lists are filled from the brief once and then used for the actor and its
        // mirrors, so both show the same look.
        List<uint> models = [], fashions = [];
        ActorHelper.GetModelFashionList(brief.shows, models, fashions);
        var kind = new VocationGenderPair(actor.VocationID, actor.SexType);
        actor.mAvatarCtrl?.ChangeFacade(models, fashions, brief.effects, kind);

        var covers = new Dictionary<uint, bool>();
        ActorHelper.SetModelCoverFashion(brief, covers);
        actor.mAvatarCtrl?.SetMechaProperty(covers, true);
        foreach (var mirror in mirrors)
            mirror.mAvatarCtrl?.ChangeFacade(models, fashions, brief.effects, kind);
    }

    private static void ApplyStanding(Actor actor, PkgPlayerBrief brief)
    {
        // A player without a guild gets id 0 and an empty name, which clears what an earlier brief
        // had set.
        var data = actor.ActorAttribute;
        (data.GuildId, data.GuildName) = (brief.guild?.guild_id ?? 0, Encoding.UTF8.GetString(brief.guild?.guild_name ?? []));
        (data.Honor, data.Title, data.TransferLv) = (brief.honor, brief.title, brief.transfer);
        (data.BattlePower, data.Level, data.AssistUUID) = (brief.battle_power, brief.level, brief.assist_uuid);
        (data.BlueDiamondLv, data.BlueDiamondType, data.YearBlueDiamond) = (brief.blue_lev, brief.blue_type, brief.blue_is_year);
        actor.UpdateNameColor(brief.name_color);
        actor.MateInfo = brief.mate;
        // Comes after the guild, title and colour have been stored, so the text is set with the
        // new values in place.
        actor.SetNameText();
    }

    /// <summary>
    /// Without war data the team and escort are reset to 0, while attributes, states, pet and
    /// mercenaries keep their former values.
    /// </summary>
    private static void ApplyWar(Actor actor, PkgPlayerBrief brief)
    {
        (actor.ActorAttribute.TeamId, actor.ActorAttribute.EscortId) = (brief.war?.team_id ?? 0, brief.war?.escort_id ?? 0);
        if (brief.war is not { } war)
            return;
        actor.UpdateAOIAttrElement(war.attr_elm);
        actor.UpdateByBitState(brief.bit_states);
        actor.SetHeadIcons(Actor.EHeadIcon.TEAM);
        if (actor is not Player player)
            return;

        player.UpdatePetId(war.pet_skin);
        var shapes = new Dictionary<uint, ulong>();
        // Assigning by key lets the last of two entries with the same key win, where Add would
        // throw.
        foreach (var mercenary in war.mercenary_skin)
            shapes[mercenary.k] = mercenary.v;
        player.UpdateMercenaryId(shapes);
    }

    private static void ApplyMount(Actor actor, PkgPlayerBrief brief)
    {
        actor.MountSkinId = brief.ride_skin;
        // Only the value 1 counts as riding. The skin is set first, so it is already known when
        // the state changes.
        actor.RideState = brief.ride == 1;
    }
}
