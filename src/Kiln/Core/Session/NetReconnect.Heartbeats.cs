using Hearth;
using Net;
using zr.protocol;

namespace zr;

public partial class NetReconnect
{
    private const float Never = float.MaxValue;

    /// <summary>Seconds between a new connection and its first heartbeat.</summary>
    private const float FirstHeartDelay = 0.1f;

    private readonly int _heartInterval;
    private float _nextHeart = Never;
    private float _nextCrossHeart = Never;

    /// <summary>Runs while the answer to a heartbeat is due; if it ends, the connection counts as lost.</summary>
    private Utils.Timer? _heartWatch;
    private Utils.Timer? _crossHeartWatch;
    private float _lastHeartSent;

    private void SendDueHeartbeats()
    {
        var now = Application.Clock.Time;
        if (now > _nextHeart)
        {
            SendHeartbeat();
            _nextHeart = now + _heartInterval;
        }

        if (now > _nextCrossHeart && HasCrossPartner())
        {
            SendCrossHeartbeat();
            _nextCrossHeart = now + _heartInterval;
        }
    }

    private static bool HasCrossPartner() =>
        NetClient.HasCrossClient
        && (NetClient.CrossClient.NetState == NetClient.ENetState.ES_Connected || Game.Instance.GetLocalPlayer() != null);

    private void SendHeartbeat()
    {
        _lastHeartSent = Application.Clock.RealTime;
        NetClient.BaseClient.SendData(NetMsg.MSG_ACC_HEART, new C2SAccHeart());
        Watch(ref _heartWatch, () =>
        {
            // A connection that the client has closed itself owes no answer.
            if (Game.Instance.Connected)
                Game.Instance.OnNetDisconnect((int)NetType.NT_TCP, NetClient.HeartbeatMissing);
        });
    }

    private void SendCrossHeartbeat()
    {
        NetClient.CrossClient.SendData(NetMsg.MSG_ACC_HEART_MWAR, new C2SAccHeartMwar());
        Watch(ref _crossHeartWatch, () =>
        {
            // Whoever has left his map for another role waits for no answer from there.
            if (HasCrossPartner())
                CrossServerIntegration.Instance.OnNetDisconnect((int)NetType.NT_TCP, NetClient.HeartbeatMissing);
        });
    }

    /// <summary>Without the main connection, the one to the map's server is closed as well.</summary>
    private void StopHeartbeats()
    {
        StopWatch(ref _heartWatch);
        _nextHeart = Never;
        StopCrossHeartbeat();
    }

    /// <summary>An answer still due to a closed connection would otherwise be missed on the next one, and end it.</summary>
    private void StopCrossHeartbeat()
    {
        StopWatch(ref _crossHeartWatch);
        _nextCrossHeart = Never;
    }

    private static void Watch(ref Utils.Timer? watch, Action onMissing)
    {
        StopWatch(ref watch);
        var patience = GameConstHelper.GetInt("GAME_SYS_PING_TIMEOUT") * 1000f;
        Utils.Timer? started = null;
        started = new Utils.Timer(patience, false, patience, remaining =>
        {
            if (remaining > 0)
                return;
            started!.Destroy();
            onMissing();
        });
        watch = started;
    }

    private static void StopWatch(ref Utils.Timer? watch)
    {
        watch?.Destroy();
        watch = null;
    }
}
