using Hearth;
using Kiln.Protocol;
using Net;

namespace zr;

/// <summary>Returns from the current role to the account's roles without a new login.</summary>
/// <remarks>The whole change has a time limit from its first step, whether or not the server answers.</remarks>
public class ChangeRoleManager : Singleton<ChangeRoleManager>
{
    private const int MaxConnectCount = 5;

    private int _connectCount;
    private float _usedTime;
    private float _nextTime;
    private bool _hasToken;

    /// <summary>True from the player's request until the account's roles have arrived or the change has failed.</summary>
    public bool IsChangeRole { get; set; }

    /// <summary>Id of the role that was being played.</summary>
    public uint PreUuid { get; set; }

    public void ChangeRole()
    {
        (_hasToken, _connectCount, _usedTime, _nextTime) = (false, 0, 0, 0);
        Game.Instance.On<S2CAccAccountToken>(HandleAccAccountToken);
        NetClient.BaseClient.Send(new C2SAccAccountToken());
    }

    public void HandleAccAccountToken(S2CAccAccountToken message)
    {
        Game.Instance.Off<S2CAccAccountToken>(HandleAccAccountToken);
        GlobalConfig.Instance.Token = message.token;
        PreUuid = LocalPlayerManager.Instance.LocalActorAttribute?.UnitId.obj_idx ?? 0;
        // The role leaves its map; the server closing that connection must not look like a lost link.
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
        Game.Instance.Off<S2CAccAccountToken>(HandleAccAccountToken);
        PQOSManager.getOSBridge().logout();
    }
}
