using System.Numerics;
using Kiln.Protocol;
using Net;

namespace Kiln.Sample.Server;

/// <summary>A player or a beast: where it is, how it walks, and who sees it.</summary>
public abstract partial class Unit(uint uuid, ActorRow actor, GameClock clock)
{
    /// <summary>Clients show walks this short, in milliseconds, as leaps.</summary>
    private const int ShortestWalk = 66;

    private Vector2 _walkStart;
    private float _walkSpeed;
    private long _walkBegan;
    private long _walkEnds;

    public uint Uuid { get; } = uuid;

    public ActorRow Actor { get; } = actor;

    /// <summary>The map that the unit belongs to. A player's client may still be loading it.</summary>
    public Map? Map { get; internal set; }

    /// <summary>Whether the unit is on its map, where it can be seen and can act.</summary>
    public bool IsPresent { get; internal set; }

    /// <summary>The unit's position at the map's last tick, or at the last change of its walk.</summary>
    public Vector2 Position { get; private set; }

    public float Direction { get; set; }

    public bool IsWalking => _walkSpeed > 0;

    /// <summary>The players who see the unit, except itself.</summary>
    public HashSet<Player> Watchers { get; } = [];

    /// <summary>The square of the view in which the unit is listed.</summary>
    internal (int X, int Z) Square { get; set; }

    protected GameClock Clock { get; } = clock;

    public float DistanceTo(Unit other) => Position.DistanceTo(other.Position);

    /// <summary>Puts the unit at a point, without a message.</summary>
    public void Place(Vector2 point)
    {
        Position = point;
        _walkSpeed = 0;
    }

    /// <summary>Lets the unit walk straight on, without a message.</summary>
    public void Walk(float direction, float speed, float seconds)
    {
        (_walkStart, Direction, _walkSpeed) = (Position, direction, speed);
        (_walkBegan, _walkEnds) = (Clock.Now, Clock.In(seconds));
    }

    /// <summary>Updates the position to a moment.</summary>
    public void Reckon(long now)
    {
        if (!IsWalking)
            return;

        var seconds = (Math.Min(now, _walkEnds) - _walkBegan) / 1000f;
        var point = _walkStart + Ground.Heading(Direction) * (_walkSpeed * seconds);
        var isBlocked = !Map!.Grid.IsNearlyFree(point);
        if (!isBlocked)
            Position = point;
        if (isBlocked || now >= _walkEnds)
            _walkSpeed = 0;
    }

    /// <summary>The unit's place and walk, as sent in messages. When the time is over, clients stop the unit by themselves.</summary>
    public PkgNwarMove Movement() => new()
    {
        id = Uuid,
        pos = Position.ToWire(),
        dir = Direction,
        speed = Ground.SpeedToWire(_walkSpeed),
        time = IsWalking ? (uint)Math.Max(ShortestWalk + 1, _walkEnds - Clock.Now) : 0,
    };

    /// <summary>The message for players who begin to see the unit.</summary>
    public virtual S2CNwarAppear Appearance()
    {
        var appearance = new S2CNwarAppear { move = Movement() };
        appearance.buffs.AddRange(Buffs.Select(buff => new PkgKv { k = buff.Row.Id, v = (ulong)buff.Ends }));
        return appearance;
    }

    /// <summary>Sends a message to all who see the unit; a player also sees himself.</summary>
    public virtual void Show<T>(T message) where T : IServerMessage => ShowOthers(message);

    public void ShowOthers<T>(T message) where T : IServerMessage
    {
        if (Watchers.Count == 0)
            return;

        var body = Map!.Encode(message);
        foreach (var watcher in Watchers)
            watcher.Cross?.Send(T.MessageId, body);
    }
}
