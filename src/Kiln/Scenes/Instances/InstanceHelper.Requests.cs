/*
 * Sends the player's requests about instances to the server: votes, leaving, and entering the
 * various kinds. An entry usually passes a check that the player is not there already, then the
 * scene switch check, then a fight check that some kinds skip. After that the request is handed as
 * a delegate to a Lua function, and the message goes out when the script calls it. A refusal at
 * any check ends the attempt with nothing sent.
 */
using Kiln.Protocol;
using Net;
using zr;
using static zr.GameConst;

public static partial class InstanceHelper
{
    /// <summary>The only kind of corsair instance that can be entered from outside.</summary>
    private const uint CorsairFromOutside = 1;

    public static void Vote(uint vote, uint reason)
    {
        // The poll's id is read from the manager at the moment of the call; without a current poll
        // nothing is sent.
        if (InstanceManager.Instance.PollInfo is { } poll)
            NetClient.BaseClient.Send(new C2SDungeonPollPersonal { poll_id = poll.PollId, vote = vote, reason = reason });
    }

    public static void HastenVote(uint instanceId) => NetClient.BaseClient.Send(new C2SDungeonPollHasten { dungeon_id = instanceId });

    /// <summary>Lets the scripts show how the player leaves. The request is sent when they call <paramref name="sendJumpFunc"/>.</summary>
    public static void JumpToInstance(uint id, uint warType, uint warSubType, Action sendJumpFunc) =>
        LuaScriptMgr.Instance.CallLuaFunction("InstanceHelper_JumpToInstance", id, warType, warSubType, sendJumpFunc);

    public static void ExitInstance() => LuaScriptMgr.Instance.CallLuaFunction("InstanceHelper_ExitInstance", (Action)SendExitInstance);

    /// <summary>
    /// Sends at once; ExitInstance instead passes this method to Lua as the callback.
    /// </summary>
    public static void SendExitInstance() => Send<C2SDungeonExit>();

    public static void EnterKungFuGod() => EnterDungeon(WAR_SUBTYPE_SECRET_AREA, Send<C2SDungeonSecretAreaEnter>);

    public static void EnterWorshipMeeting() => EnterDungeon(WAR_SUBTYPE_WORSHIP_MEETING, Send<C2SDungeonWorshipMeetingEnter>);

    public static void EnterDeadSpace()
    {
        if (IsElsewhere(SceneHelp.Instance.IsInDeadSpaceInstance, "INSTANCE_ALREADY_IN_IT"))
            EnterDungeon(WAR_SUBTYPE_DEAD_SPACE, Send<C2SDungeonDeadSpaceEnter>);
    }

    public static void EnterGuildBoss()
    {
        if (IsElsewhere(SceneHelp.Instance.IsInGuildBossInstance, "GUILD_ALREADY_IN_GUILD_BOSS"))
            EnterDungeon(WAR_SUBTYPE_GUILD_BOSS, Send<C2SGuildBossEnter>, evenFromFight: true);
    }

    public static void EnterGuildLeague()
    {
        if (IsElsewhere(SceneHelp.Instance.IsInGuildLeagueInstance(), "GUILD_ALREADY_IN_GUILD_LEAGUE"))
            EnterDungeon(WAR_SUBTYPE_GUILD_LEAGUE, Send<C2SGuildLeagueEnter>, evenFromFight: true);
    }

    public static void EnterWeddingInstance()
    {
        if (IsElsewhere(SceneHelp.Instance.IsInWeddingInstance, "INSTANCE_ALREADY_IN_IT"))
            EnterDungeon(WAR_SUBTYPE_WEDDING, Send<C2SDungeonWeddingEnter>, evenFromFight: true);
    }

    public static void EnterCorsair(uint type)
    {
        void Request() => NetClient.BaseClient.Send(new C2SDungeonCorsairEnter { type = type });

        // Type 1 takes the checks and the script like other entries; any other type, say 2, is
        // sent at once without either.
        if (type == CorsairFromOutside)
            EnterDungeon(WAR_SUBTYPE_CORSAIR, Request);
        else
            Request();
    }

    /// <param name="playJumpOutAnimation">The player leaps out of the picture first.</param>
    public static void EnterGuildManor(bool playJumpOutAnimation) => EnterManor(playJumpOutAnimation, Send<C2SGuildManorEnter>);

    public static void EnterGuildRainRedPacket(bool playJumpOutAnimation) => EnterManor(playJumpOutAnimation, Send<C2SMoneyRainStart>);

    private static void Send<T>() where T : IClientMessage, new() => NetClient.BaseClient.Send(new T());

    /// <summary>
    /// Has a side effect: when the player is already there it shows the tip and returns false, so
    /// callers only have to stop.
    /// </summary>
    private static bool IsElsewhere(bool isThere, string tipKey)
    {
        if (isThere)
            UINotice.Tip(tipKey);
        return !isThere;
    }

    /// <summary>Each check shows the player why it refuses.</summary>
    private static bool MayGo(uint type, uint subType, bool evenFromFight) =>
        SceneHelp.CheckCanSwitch(type, subType, true) && (evenFromFight || PKModeManagerEx.Instance.TryToOtherDungeonScene());

    /// <summary>
    /// With evenFromFight set, the || in MayGo skips the fight check altogether.
    /// </summary>
    private static void EnterDungeon(uint subType, Action request, bool evenFromFight = false)
    {
        if (MayGo(WAR_TYPE_DUNGEON, subType, evenFromFight))
            JumpToInstance(0, WAR_TYPE_DUNGEON, subType, request);
    }

    private static void EnterManor(bool jumpsOut, Action request)
    {
        // The || stops at the first refusal, so a player already in the manor gets that tip and
        // the switch checks do not run.
        if (!IsElsewhere(SceneHelp.Instance.IsInGuildManor, "GUILD_ALREADY_IN_GUILD_MANOR") || !MayGo(WAR_TYPE_WILD, WAR_SUBTYPE_GUILD_MANOR, false))
            return;
        // Both branches use the same request; without the leap it goes out here and Lua is not
        // involved.
        if (jumpsOut)
            JumpToInstance(0, WAR_TYPE_WILD, WAR_SUBTYPE_GUILD_MANOR, request);
        else
            request();
    }
}
