using Hearth;
using Net;

namespace zr;

/// <summary>Knows which system is announced next: the first whose reward the player has yet to take.</summary>
[ScriptVisible]
public class SysPreviewManager : Singleton<SysPreviewManager>
{
    /// <summary>Not announced to players who have already changed class.</summary>
    private const uint TransferSystem = 118;

    private List<uint> _rewarded = [];

    public void RegisterAllMessages()
    {
        Game.Instance.On<S2CSysPreviewRewardedLists>(OnRewardedList);
        Game.Instance.On<S2CSysPreviewReward>(OnReward);
    }

    public void Reset() => _rewarded.Clear();

    public bool HasGetReward(uint sysId) => _rewarded.Contains(sysId);

    /// <summary>The announced system, open or not; 0 if none is left.</summary>
    public uint GetCurrentSysId() => DBManager.Instance.GetDB<DBSysPreview>()?.Data.Keys.FirstOrDefault(IsAnnounced) ?? 0;

    private bool IsAnnounced(uint sysId) => !HasGetReward(sysId) && !(sysId == TransferSystem && TransferHelper.GetTransferLevel() > 0);

    private void OnRewardedList(S2CSysPreviewRewardedLists message)
    {
        _rewarded = message.sys_ids;
        ClientEventMgr.Fire(ClientEvent.CE_SYS_PREVIEW_REWARDED_LISTS);
    }

    private void OnReward(S2CSysPreviewReward message)
    {
        _rewarded.Add(message.sys_id);
        ClientEventMgr.FireWith(ClientEvent.CE_SYS_PREVIEW_REWARD, message.sys_id);
    }
}
