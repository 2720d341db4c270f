using Net;

namespace zr;

public partial class SceneHelp
{
    /// <summary>Number of players on each line; lines are parallel copies of a map.</summary>
    public OrderedDictionary<uint, uint> mLineInfos = [];

    /// <summary>Server time of the last change of line, in seconds.</summary>
    public uint mChangeLineCDTime;

    /// <summary>Whole seconds until the line may be changed again.</summary>
    public float mDelyLineCdTime;

    private Utils.Timer? _lineTimer;

    /// <summary>Set by the scripts.</summary>
    public uint CurLine { get; set; }

    /// <summary>The first lines are always listed, even if they are empty.</summary>
    public void ProcessLineInfo(S2CMapLineState state)
    {
        mLineInfos.Clear();
        for (uint line = 1, listed = GameConstHelper.GetUint("GAME_LINE_MIN"); line <= listed; line++)
            mLineInfos[line] = 0;
        foreach (var line in state.hcounts)
            mLineInfos[line.line] = line.count;
        ClientEventMgr.Fire(ClientEvent.CE_LINE_INFO, new CEventUintArgs(state.dungeon_id));
    }

    /// <param name="changeTime">Server time in seconds.</param>
    public void ProcessLineCD(uint changeTime)
    {
        mChangeLineCDTime = changeTime;
        EndLineCooldown();

        var left = (long)changeTime + GameConstHelper.GetUint("GAME_LINE_CHANGE_CD") - Game.Instance.ServerTime;
        if (left <= 0)
            return;
        mDelyLineCdTime = left;
        _lineTimer = new Utils.Timer(left * 1000, false, 1000, OnLineCooldown);
    }

    internal void EndLineCooldown()
    {
        _lineTimer?.Destroy();
        (_lineTimer, mDelyLineCdTime) = (null, 0);
        ClientEventMgr.Fire(ClientEvent.CE_CHANGE_LINE_CD_TIME);
    }

    private void OnLineCooldown(float remaining)
    {
        if (remaining > 0)
            mDelyLineCdTime = MathF.Ceiling(remaining / 1000);
        else if (_lineTimer != null)
            EndLineCooldown();
    }
}
