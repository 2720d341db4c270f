using System.Numerics;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Lets beasts stroll, chase whoever hits them or comes too near, and go home to heal if they are led too far away.</summary>
[Service]
public sealed partial class BeastMinds
{
    private const float ShortestRest = 3, LongestRest = 9;

    /// <summary>A beast gives up a foe who is further than this from the beast's home.</summary>
    private const float Leash = 22;

    /// <summary>Distance from its home at which a beast counts as having arrived.</summary>
    private const float Arrival = 0.6f;

    /// <summary>Detours to either side of an obstacle, in units.</summary>
    private static readonly float[] _sidesteps = [2, -2, 4, -4, 7, -7];

    private readonly Life _life;
    private readonly Blows _blows;
    private readonly Movement _movement;
    private readonly Pauses _pauses;
    private readonly Tables _tables;
    private readonly GameClock _clock;
    private readonly Dice _dice;

    public BeastMinds(Maps maps, Life life, Blows blows, Movement movement, Pauses pauses, Tables tables, GameClock clock, Dice dice)
    {
        (_life, _blows, _movement, _pauses, _tables, _clock, _dice) = (life, blows, movement, pauses, tables, clock, dice);
        maps.Ticked += ThinkAll;
        life.Damaged += Provoke;
    }

    private void ThinkAll(Map map)
    {
        var isPaused = _pauses.Holds(map);
        for (var i = 0; i < map.Units.Count; i++)
        {
            if (map.Units[i] is not Beast { IsAlive: true } beast)
                continue;
            if (isPaused)
                Wait(beast);
            else
                Think(beast);
        }
    }

    private void Think(Beast beast)
    {
        if (beast.Has(BuffRow.Stunned))
            Halt(beast);
        else if (beast.Foe is not null)
            Fight(beast);
        else if (beast.Plan.IsGoingHome)
            GoHome(beast);
        // Beasts that nobody sees are idle.
        else if (beast.Watchers.Count > 0 && !Notice(beast))
            Stroll(beast);
    }

    private void Stroll(Beast beast)
    {
        if (beast.IsWalking || beast.Actor.StrollRadius == 0 || _clock.Now < beast.Plan.WaitsUntil)
            return;

        var goal = beast.Map!.Grid.AnyAround(beast.Home, beast.Actor.StrollRadius, _dice);
        // The first rest is random too, or all beasts would set out at once.
        var isFirst = beast.Plan.WaitsUntil == 0;
        if (!isFirst && beast.Map.Grid.IsLineFree(beast.Position, goal))
            WalkStraight(beast, goal);
        beast.Plan.WaitsUntil = _clock.In(_dice.Between(isFirst ? 0 : ShortestRest, LongestRest));
    }

    private void GoHome(Beast beast)
    {
        if (beast.IsWalking)
            return;

        if (beast.Position.DistanceTo(beast.Home) > Arrival)
        {
            if (WalkTowards(beast, beast.Home))
                return;
            _movement.Teleport(beast, beast.Home);
        }

        beast.Plan.IsGoingHome = false;
        beast.Attackers.Clear();
        _life.SetHealth(beast, beast.MostHealth);
    }

    /// <summary>Walks straight to the goal, or to a point with a straight way to the goal; false if it finds no way or cannot walk.</summary>
    private bool WalkTowards(Beast beast, Vector2 goal)
    {
        var grid = beast.Map!.Grid;
        if (grid.IsLineFree(beast.Position, goal))
            return WalkStraight(beast, goal);

        var sideways = Ground.Heading(beast.Position.DirectionTo(goal) + MathF.PI / 2);
        foreach (var sidestep in _sidesteps)
        {
            var corner = (beast.Position + goal) / 2 + sideways * sidestep;
            if (grid.IsFree(corner) && grid.IsLineFree(beast.Position, corner) && grid.IsLineFree(corner, goal))
                return WalkStraight(beast, corner);
        }
        return false;
    }

    private static bool WalkStraight(Beast beast, Vector2 goal)
    {
        if (beast.Speed == 0 || beast.Has(BuffRow.Held))
            return false;

        beast.Walk(beast.Position.DirectionTo(goal), beast.Speed, beast.Position.DistanceTo(goal) / beast.Speed);
        beast.Show(new S2CNwarMove { move = beast.Movement() });
        return true;
    }

    private static void Halt(Beast beast)
    {
        if (!beast.IsWalking)
            return;

        beast.Place(beast.Position);
        beast.Show(new S2CNwarMoveStop { stop = beast.Movement() });
    }
}
