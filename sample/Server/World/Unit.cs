using System.Numerics;
using Kiln.Protocol;
using Net;

namespace Kiln.Sample.Server;

/// <summary>A player or a beast: where it is, how it walks, and who sees it.</summary>
public abstract partial class Unit(uint uuid, ActorRow actor, GameClock clock)
{
    /// <summary>Clients take a walk of up to so many milliseconds for a leap.</summary>
    private const int ShortestWalk = 66;

    private Vector2 _walkStart;
    private float _walkSpeed;
    private long _walkBegan;
    private long _walkEnds;

    public uint Uuid { get; } = uuid;

    public ActorRow Actor { get; } = actor;

    /// <summary>Where it belongs; a player does so already while his client loads the map.</summary>
    public Map? Map { get; internal set; }

    /// <summary>On its map, where it can be seen and can act.</summary>
    public bool IsPresent { get; internal set; }

    /// <summary>As of the map's last tick, or of the last change of its walk.</summary>
    public Vector2 Position { get; private set; }

    public float Direction { get; set; }

    public bool IsWalking => _walkSpeed > 0;

    /// <summary>The players who see it, without itself.</summary>
    public HashSet<Player> Watchers { get; } = [];

    /// <summary>The square of the view that it is listed in.</summary>
    internal (int X, int Z) Square { get; set; }

    protected GameClock Clock { get; } = clock;

    public float DistanceTo(Unit other) => Position.DistanceTo(other.Position);

    /// <summary>Stands it there, and tells nobody.</summary>
    public void Place(Vector2 point)
    {
        Position = point;
        _walkSpeed = 0;
    }

    /// <summary>Lets it walk straight on, and tells nobody.</summary>
    public void Walk(float direction, float speed, float seconds)
    {
        (_walkStart, Direction, _walkSpeed) = (Position, direction, speed);
        (_walkBegan, _walkEnds) = (Clock.Now, Clock.In(seconds));
    }

    /// <summary>Brings the position up to a moment.</summary>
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

    /// <summary>Its place and walk as messages tell them.</summary>
    public virtual PkgNwarMove Movement() => new() { id = Uuid, pos = Position.ToWire(), dir = Direction, speed = Ground.SpeedToWire(_walkSpeed) };

    /// <summary>For whoever sees it for the first time.</summary>
    public virtual S2CNwarAppear Appearance()
    {
        var appearance = new S2CNwarAppear { move = Movement() };
        appearance.buffs.AddRange(Buffs.Select(buff => new PkgKv { k = buff.Row.Id, v = (ulong)buff.Ends }));
        return appearance;
    }

    /// <summary>Tells all who see it; a player sees himself.</summary>
    public virtual void Show<T>(T message) where T : IServerMessage => ShowOthers(message);

    public void ShowOthers<T>(T message) where T : IServerMessage
    {
        if (Watchers.Count == 0)
            return;

        var body = Map!.Encode(message);
        foreach (var watcher in Watchers)
            watcher.Cross?.Send(T.MessageId, body);
    }

    /// <summary>The same walk with the time that is left of it, after which clients stop it by themselves.</summary>
    protected PkgNwarMove WithEnd(PkgNwarMove move)
    {
        if (IsWalking)
            move.time = (uint)Math.Max(ShortestWalk + 1, _walkEnds - Clock.Now);
        return move;
    }
}
