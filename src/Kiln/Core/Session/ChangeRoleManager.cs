using Hearth;
using Kiln.Protocol;
using Net;
using zr.protocol;

namespace zr;

/// <summary>Leads from the role in play back to the roles of the same account without a new login.</summary>
/// <remarks>The whole change has a time limit from its first step on, whether or not the server ever answers.</remarks>
public class ChangeRoleManager : Singleton<ChangeRoleManager>
{
    private const int MaxConnectCount = 5;

    private int _connectCount;
    private float _usedTime;
    private float _nextTime;
    private bool _hasToken;

    /// <summary>Set when the player asks for the change, cleared when the server has answered or the time is up.</summary>
    public bool IsChangeRole { get; set; }

    /// <summary>The role that was in play.</summary>
    public uint PreUuid { get; set; }

    public void ChangeRole()
    {
        (_hasToken, _connectCount, _usedTime, _nextTime) = (false, 0, 0, 0);
        Game.Instance.SubscribeNetNotify(NetMsg.MSG_ACC_ACCOUNT_TOKEN, HandleAccAccountToken);
        NetClient.BaseClient.SendData(NetMsg.MSG_ACC_ACCOUNT_TOKEN, new C2SAccAccountToken());
    }

    public void HandleAccAccountToken(ushort protocol, byte[] data)
    {
        Game.Instance.UnsubscribeNetNotify(NetMsg.MSG_ACC_ACCOUNT_TOKEN, HandleAccAccountToken);
        GlobalConfig.Instance.Token = S2CPackBase.DeserializePack<S2CAccAccountToken>(data).token;
        PreUuid = LocalPlayerManager.Instance.LocalActorAttribute?.UnitId.obj_idx ?? 0;
        // The role leaves its map; the server's closing of that connection must not pass for a lost link.
        CrossServerIntegration.Instance.Stop();
        Game.Instance.Reset(false);
        _hasToken = true;
        Connect();
    }

    public void Connect()
    {
        _connectCount++;
        _nextTime = _usedTime + KilnSettings.Current.Session.RetrySeconds;
        Game.Instance.StopNetClient();
        Game.Instance.Login();
    }

    public void Update()
    {
        if (!IsChangeRole)
            return;

        _usedTime += Application.Clock.Delta;
        if (_usedTime >= KilnSettings.Current.Session.RoleChangeSeconds)
            GiveUp();
        else if (_hasToken && _usedTime >= _nextTime)
            Retry();
    }

    private void Retry()
    {
        if (_connectCount < MaxConnectCount)
            Connect();
        else
            GiveUp();
    }

    private void GiveUp()
    {
        IsChangeRole = false;
        Game.Instance.UnsubscribeNetNotify(NetMsg.MSG_ACC_ACCOUNT_TOKEN, HandleAccAccountToken);
        PQOSManager.getOSBridge().logout();
    }
}
