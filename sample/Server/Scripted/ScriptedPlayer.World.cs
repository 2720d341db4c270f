using System.Numerics;
using Kiln.Protocol;
using Net;

namespace Kiln.Sample.Server;

/// <summary>What every client does in the world: enter maps, keep its connections alive, walk.</summary>
public sealed partial class ScriptedPlayer
{
    /// <summary>Units per second.</summary>
    public const float Speed = 4.5f;

    private const int MillisecondsBetweenHeartbeats = 10_000, MillisecondsBetweenReports = 1500;

    private readonly Dictionary<ushort, Action<byte[]>> _listeners = [];
    private long _now;
    private long _nextHeartbeat;
    private long _nextReport;
    private Vector2? _goal;

    /// <summary>The last instance that the server named.</summary>
    public uint Instance { get; private set; }

    public bool IsOnMap { get; private set; }

    public Vector2 Position { get; private set; }

    public bool IsWalking => _goal is not null;

    /// <summary>Handles a kind of message during <see cref="Update"/>.</summary>
    public void On<T>(Action<T> hear) where T : IServerMessage, new()
    {
        _listeners.TryAdd(T.MessageId, _ => { });
        _listeners[T.MessageId] += body => hear(S2CPackBase.DeserializePack<T>(body));
    }

    /// <summary>Drops the map server's messages without a handler, most of them in a crowd; call it after the last <see cref="On"/>.</summary>
    public void IgnoreTheRest() => Map.KeepOnly(_listeners.Keys);

    /// <summary>Reads the received messages and walks on.</summary>
    /// <param name="now">Milliseconds, by the server's clock or one that runs at the same speed.</param>
    public void Update(long now)
    {
        WalkOn((now - _now) / 1000f);
        _now = now;
        while (Main.TryReceive(out var message) || Map.TryReceive(out message))
            _listeners.GetValueOrDefault(message.Id)?.Invoke(message.Body);

        if (_goal is { } goal && now >= _nextReport)
            WalkTo(goal);
        if (now < _nextHeartbeat)
            return;

        _nextHeartbeat = now + MillisecondsBetweenHeartbeats;
        Main.Send(new C2SAccHeart());
        Map.Send(new C2SAccHeartMwar());
    }

    /// <summary>Walks in a straight line, through any obstacles.</summary>
    public void WalkTo(Vector2 goal)
    {
        (_goal, _nextReport) = (goal, _now + MillisecondsBetweenReports);
        var move = new PkgNwarMove { id = Uuid, pos = Position.ToWire(), dir = Position.DirectionTo(goal), speed = Ground.SpeedToWire(Speed) };
        Map.Send(new C2SNwarMove { move = move });
    }

    /// <summary>Ends a walk where the player is now.</summary>
    public void Stop()
    {
        if (_goal is { } goal)
            Stop(Position.DirectionTo(goal));
    }

    private void FollowWorld()
    {
        On<S2CNwarJump>(jump =>
        {
            (Instance, IsOnMap, _goal) = (jump.dungeon_id, false, null);
            Map.Send(new C2SNwarMapLoad());
            Map.Send(new C2SNwarReady());
        });
        On<S2CNwarInitInfo>(info => Position = info.init_pos!.ToPoint());
        On<S2CNwarAllReady>(_ => IsOnMap = true);
        On<S2CNwarSetPos>(placed =>
        {
            if (placed.move!.id != Uuid)
                return;
            Position = placed.move.pos!.ToPoint();
            if (IsWalking)
                Stop(placed.move.dir);
        });
    }

    private void WalkOn(float seconds)
    {
        if (_goal is not { } goal)
            return;

        var direction = Position.DirectionTo(goal);
        if (Position.DistanceTo(goal) > Speed * seconds)
        {
            Position += Ground.Heading(direction) * Speed * seconds;
            return;
        }

        Position = goal;
        Stop(direction);
    }

    private void Stop(float direction)
    {
        _goal = null;
        Map.Send(new C2SNwarMoveStop { stop = new PkgNwarMove { id = Uuid, pos = Position.ToWire(), dir = direction } });
    }
}
