using System.Numerics;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Checks the walks that the players' clients report, and puts back players who cannot have got that far.</summary>
[Service]
public sealed class Movement
{
    /// <summary>A player may go this many times as far as his speed allows, and a few units more.</summary>
    private const float SpeedSlack = 1.5f, DistanceSlack = 2;

    /// <summary>Clients report every 1.5 s. A walk is continued, and unused distance saved up, for twice that time.</summary>
    private const float LongestSilence = 3;

    /// <summary>Whoever was put elsewhere first reports that very place, but for rounding and the edge of the ground.</summary>
    private const float NewPlaceSlack = 1;

    private readonly GameClock _clock;

    public Movement(Travel travel, GameClock clock)
    {
        _clock = clock;
        travel.Arrived += Restart;
        travel.Departed += StepBack;
    }

    /// <summary>The player starts to walk, or turns. Others are told at once, since they put him at each reported place.</summary>
    public void Walk(Player player, PkgNwarMove? report)
    {
        if (!Accept(player, report))
            return;

        player.Walk(player.Direction, Math.Min(Ground.SpeedFromWire(report!.speed), AllowedSpeed(player)), LongestSilence);
        player.ShowOthers(new S2CNwarMove { move = player.Movement() });
    }

    public void Stop(Player player, PkgNwarMove? report)
    {
        if (Accept(player, report))
            player.ShowOthers(new S2CNwarMoveStop { stop = player.Movement() });
    }

    /// <summary>Puts the player where the report says, if he can be there.</summary>
    public bool Accept(Player player, PkgNwarMove? report) =>
        report is not null && report.id == player.Uuid && Accept(player, report.pos, report.dir);

    /// <inheritdoc cref="Accept(Player, PkgNwarMove?)"/>
    public bool Accept(Player player, PkgNwarPos? pos, float direction)
    {
        if (pos is null || !float.IsFinite(direction) || !player.IsPresent || !player.IsAlive)
            return false;

        var trail = SaveUpWay(player);
        var point = pos.ToPoint();
        var distance = point.DistanceTo(trail.LastPoint);
        if (distance > NewPlaceSlack && _clock.Now < trail.AwaitedUntil)
            return false;

        trail.AwaitedUntil = 0;
        var grid = player.Map!.Grid;
        if (distance > trail.WayLeft || !grid.IsNearlyFree(point) || !grid.HasWay(trail.LastPoint, point, trail.WayLeft))
        {
            // This also uses up the saved distance, with which the path search grows.
            PutBack(player);
            return false;
        }

        (trail.LastPoint, trail.WayLeft) = (point, trail.WayLeft - distance);
        player.Place(point);
        player.Direction = direction;
        return true;
    }

    /// <summary>Allows the extra distance of a rush or a dodge. What is left of one is not added to the next.</summary>
    public void Allow(Player player, float distance)
    {
        var trail = SaveUpWay(player);
        trail.WayLeft = Math.Min(trail.WayLeft, MostSaved(player)) + distance;
    }

    /// <summary>Puts the player back at the last valid point that he reported.</summary>
    public void PutBack(Player player) => Teleport(player, player.Note<Trail>().LastPoint);

    /// <summary>Puts any unit at a point of its map, and tells those who see it.</summary>
    public void Teleport(Unit unit, Vector2 point)
    {
        unit.Place(point);
        unit.Show(new S2CNwarSetPos { move = unit.Movement() });
        if (unit is not Player player)
            return;

        var trail = SaveUpWay(player);
        (trail.LastPoint, trail.WayLeft) = (point, Math.Min(trail.WayLeft, DistanceSlack));
        trail.AwaitedUntil = _clock.In(LongestSilence);
    }

    /// <summary>A slowing buff reaches the client late, so it is ignored.</summary>
    private static float AllowedSpeed(Player player) => SpeedSlack * Math.Max(player.Speed, player.Actor.Speed);

    private static float MostSaved(Player player) => DistanceSlack + AllowedSpeed(player) * LongestSilence;

    /// <summary>Whoever falls silent is walked on. If that has led him over a rim, he is left where he last was for certain.</summary>
    private static void StepBack(Player player)
    {
        var (grid, last) = (player.Map!.Grid, player.Note<Trail>().LastPoint);
        if (!grid.IsFree(player.Position) || !grid.IsLineFree(last, player.Position))
            player.Place(last);
    }

    private void Restart(Player player)
    {
        var trail = player.Note<Trail>();
        (trail.LastPoint, trail.WayLeft, trail.Updated, trail.AwaitedUntil) = (player.Position, DistanceSlack, _clock.Now, 0);
    }

    /// <summary>Distance is saved up over time, so that reports arriving together pass, but many short leaps do not.</summary>
    private Trail SaveUpWay(Player player)
    {
        var trail = player.Note<Trail>();
        var most = Math.Max(trail.WayLeft, MostSaved(player));
        trail.WayLeft = Math.Min(most, trail.WayLeft + AllowedSpeed(player) * (_clock.Now - trail.Updated) / 1000);
        trail.Updated = _clock.Now;
        return trail;
    }

    private sealed class Trail
    {
        public Vector2 LastPoint { get; set; }

        public float WayLeft { get; set; }

        public long Updated { get; set; }

        /// <summary>Until this time, reports from elsewhere were sent before the client knew that its player had been put here.</summary>
        public long AwaitedUntil { get; set; }
    }
}
