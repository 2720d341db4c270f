/*
 * Keeps the numbers that the server reports about the current instance, for other code to read.
 * RegisterAllMessages ties each message type to a handler, so it has to run before any of these
 * values can follow the server. Handlers that announce a change store the new value first and fire
 * the client event afterwards, so listeners can read the properties directly. ResetInstanceData
 * restores the general counters at entry, but leaves the values of the secret area, dead space and
 * fairy valley as they are.
 */
using Hearth;
using Net;

namespace zr;

public partial class InstanceManager
{
    private const uint ScoreForPlayer = 1;
    private const uint ScoreForMonster = 2;

    public uint InstancePhase { get; set; }

    /// <summary>Start of the phase, in server seconds.</summary>
    public uint InstancePhaseStartTime { get; set; }

    public uint InstancePhaseProgress { get; set; }

    /// <summary>The players' grade so far.</summary>
    public uint InstanceMark { get; set; }

    /// <summary>The last reported secret area.</summary>
    public uint KunfuGodId { get; private set; }

    /// <summary>Secret areas whose tips about runes have yet to be shown.</summary>
    public List<uint> KunfuGodShowRunesTipsCache { get; } = [];

    public uint KillPieceNum { get; set; }

    public uint DogHeadScore { get; set; }

    /// <summary>
    /// Each score message replaces the whole record, so a reference kept from earlier still shows
    /// the old numbers.
    /// </summary>
    public DungeonDeadSpaceScore? DeadSpaceScore { get; set; }

    /// <summary>
    /// Two messages fill this one object, and whichever comes first creates it. Later messages
    /// change it in place, so a kept reference sees them.
    /// </summary>
    public DungeonFairyValleyInfo? FairyValleyInfo { get; set; }

    /// <summary>
    /// Separate from the exp inside FairyValleyInfo: it has its own message, and OnFairyValleyExp
    /// stores it without firing an event.
    /// </summary>
    public ulong FairyValleyExpRecord { get; set; }

    public uint FairyValleyInspireNum1 { get; set; }

    public uint FairyValleyInspireNum2 { get; set; }

    public void RegisterAllMessages()
    {
        var game = Game.Instance;
        game.On<S2CDungeonPhase>(OnPhase);
        game.On<S2CDungeonPhaseProgress>(OnPhaseProgress);
        game.On<S2CDungeonMark>(OnMark);
        game.On<S2CDungeonSecretAreaInfo>(OnSecretArea);
        game.On<S2CDungeonKillPieceNum>(OnKillPieces);
        game.On<S2CDungeonDogHeadScore>(OnDogHeadScore);
        game.On<S2CDungeonDeadSpaceScore>(OnDeadSpaceScore);
        game.On<S2CDungeonDeadSpaceScoreAdd>(OnDeadSpaceScoreAdded);
        game.On<S2CDungeonFairyValleyInfo>(OnFairyValleyInfo);
        game.On<S2CDungeonFairyValleyCurrentExp>(OnFairyValleyCurrentExp);
        game.On<S2CDungeonFairyValleyExp>(OnFairyValleyExp);
        game.On<S2CDungeonFairyValleyInspire>(OnFairyValleyInspire);
    }

    /// <summary>Called at each entry of an instance.</summary>
    public void ResetInstanceData()
    {
        // Phase and mark start from 1, the counters below from 0. No event is fired here.
        InstancePhase = InstanceMark = 1;
        // Holds only until a phase message brings the server's own start time.
        InstancePhaseStartTime = Game.Instance.ServerTime;
        InstancePhaseProgress = KillPieceNum = DogHeadScore = 0;
    }

    /// <summary>
    /// The message's time is divided by 1000 and cut to whole seconds: 90500 becomes 90. Progress
    /// returns to 0 with each phase message, even if the phase number is the same.
    /// </summary>
    private void OnPhase(S2CDungeonPhase message)
    {
        (InstancePhase, InstancePhaseProgress, InstancePhaseStartTime) = (message.phase, 0, (uint)(message.time / 1000));
        // The first phase of a guild boss instance is stored but not announced.
        if (message.phase != 1 || !SceneHelp.Instance.IsInGuildBossInstance)
            ClientEventMgr.Fire(ClientEvent.CE_INSTANCE_PHASE_CHANGED);
    }

    private void OnPhaseProgress(S2CDungeonPhaseProgress message)
    {
        InstancePhaseProgress = message.count;
        ClientEventMgr.Fire(ClientEvent.CE_INSTANCE_PHASE_PROGRESS_CHANGED);
    }

    private void OnMark(S2CDungeonMark message)
    {
        InstanceMark = message.mark;
        ClientEventMgr.Fire(ClientEvent.CE_INSTANCE_MARK_CHANGED);
    }

    private void OnSecretArea(S2CDungeonSecretAreaInfo message)
    {
        // Must run before KunfuGodId is overwritten: 0 means that no area was reported before, and
        // the first one gets no rune tip.
        if (KunfuGodId != 0 && HostLuaBridge.IsNeedShowRuneTips(message.id))
            KunfuGodShowRunesTipsCache.Add(message.id);
        KunfuGodId = message.id;
        ClientEventMgr.Fire(ClientEvent.CE_INSTANCE_KUNGFUGOD_CHANGED);
    }

    private void OnKillPieces(S2CDungeonKillPieceNum message)
    {
        KillPieceNum = message.count;
        ClientEventMgr.Fire(ClientEvent.CE_INSTANCE_PHASE_PROGRESS_CHANGED);
    }

    private void OnDogHeadScore(S2CDungeonDogHeadScore message)
    {
        DogHeadScore = message.score;
        ClientEventMgr.Fire(ClientEvent.CE_INSTANCE_PHASE_PROGRESS_CHANGED);
    }

    /// <summary>Fires an event for each value that has changed. A value that was 0 always counts as changed.</summary>
    private void OnDeadSpaceScore(S2CDungeonDeadSpaceScore message)
    {
        // The old record is kept for the comparisons, because the property is replaced before any
        // event fires. With no record yet, the zeros make all three events fire.
        var old = DeadSpaceScore ?? new DungeonDeadSpaceScore(0, 0, 0);
        DeadSpaceScore = new DungeonDeadSpaceScore(message.lv, message.score, message.exp);
        // For example, going from (2, 0, 50) to (2, 0, 80) fires no level event, but fires the
        // score event because the old score was 0, and the exp event because 50 became 80.
        if (old.lv == 0 || old.lv != message.lv)
            ClientEventMgr.Fire(ClientEvent.CE_INSTANCE_DEAD_SPACE_LV_CHANGED);
        if (old.score == 0 || old.score != message.score)
            ClientEventMgr.Fire(ClientEvent.CE_INSTANCE_DEAD_SPACE_SCORE_CHANGED);
        if (old.exp == 0 || old.exp != message.exp)
            ClientEventMgr.Fire(ClientEvent.CE_INSTANCE_DEAD_SPACE_EXP_CHANGED);
    }

    private void OnDeadSpaceScoreAdded(S2CDungeonDeadSpaceScoreAdd message)
    {
        // Only shows a notice of the points gained; the stored total changes through
        // OnDeadSpaceScore. The score is passed as argument {0} of the chosen text.
        var text = message.reason switch
        {
            ScoreForPlayer => TextHelper.GetConstText("DEAD_SPACE_INSTANCE_KILL_PLAYER_ADD_SCORE"),
            ScoreForMonster => TextHelper.GetConstText("DEAD_SPACE_INSTANCE_KILL_MONSTER_ADD_SCORE"),
            _ => "",
        };
        UINotice.Instance.ShowMessage(string.Format(text, message.score));
    }

    private void OnFairyValleyInfo(S2CDungeonFairyValleyInfo message)
    {
        // Reuses the existing object so that exp, which this message does not carry, is kept.
        var info = FairyValleyInfo ??= new DungeonFairyValleyInfo();
        (info.common, info.elite, info.boss, info.current) = (message.common, message.elite, message.boss, message.current);
        ClientEventMgr.Fire(ClientEvent.CE_INSTANCE_FAIRY_VALLEY_INFO_CHANGED);
    }

    private void OnFairyValleyCurrentExp(S2CDungeonFairyValleyCurrentExp message)
    {
        (FairyValleyInfo ??= new DungeonFairyValleyInfo()).exp = message.exp;
        ClientEventMgr.Fire(ClientEvent.CE_INSTANCE_FAIRY_VALLEY_INFO_CHANGED);
    }

    private void OnFairyValleyExp(S2CDungeonFairyValleyExp message) => FairyValleyExpRecord = message.exp;

    private void OnFairyValleyInspire(S2CDungeonFairyValleyInspire message)
    {
        (FairyValleyInspireNum1, FairyValleyInspireNum2) = (message.cnum, message.dnum);
        ClientEventMgr.Fire(ClientEvent.CE_INSTANCE_FAIRY_VALLEY_INSPIRE_NUM_CHANGED);
    }
}

/// <summary>The player's progress in the dead space.</summary>
[ScriptVisible]
public record DungeonDeadSpaceScore(uint lv, uint score, ulong exp);

/// <summary>The player's kills and rewards in the fairy valley.</summary>
[ScriptVisible]
public class DungeonFairyValleyInfo
{
    public uint common;
    public uint elite;
    public uint boss;
    /// <summary>
    /// Set by OnFairyValleyCurrentExp, while the other fields come together in OnFairyValleyInfo.
    /// </summary>
    public ulong exp;
    public uint current;
}
