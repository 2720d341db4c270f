using System.Numerics;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Knows who sees whom on a map. Units are listed by squares, so that only near ones are checked.</summary>
internal sealed class View
{
    private const float SquareSize = 16;
    private const float SeenWithin = 32;

    /// <summary>Further than <see cref="SeenWithin"/>, so that units do not flicker at the edge.</summary>
    private const float LostBeyond = 40;

    private readonly Dictionary<(int X, int Z), List<Unit>> _squares = [];
    private readonly List<Unit> _found = [];

    public void Add(Unit unit)
    {
        unit.Square = SquareOf(unit.Position);
        if (!_squares.TryGetValue(unit.Square, out var units))
            _squares.Add(unit.Square, units = []);
        units.Add(unit);
    }

    public void Move(Unit unit)
    {
        if (SquareOf(unit.Position) == unit.Square)
            return;

        _squares[unit.Square].Remove(unit);
        Add(unit);
    }

    public void Remove(Unit unit)
    {
        _squares[unit.Square].Remove(unit);
        foreach (var watcher in unit.Watchers.ToArray())
            Hide(unit, watcher);
        if (unit is not Player player)
            return;

        foreach (var seen in player.Seen)
            seen.Watchers.Remove(player);
        player.Seen.Clear();
    }

    /// <summary>Tells a player's client which units have left his view and which have entered it.</summary>
    public void Refresh(Player player)
    {
        // A set allows removing items while it is enumerated.
        foreach (var unit in player.Seen)
        {
            if (Vector2.DistanceSquared(unit.Position, player.Position) > LostBeyond * LostBeyond)
                Hide(unit, player);
        }

        foreach (var unit in Within(player.Position, SeenWithin))
        {
            if (unit == player || unit is Beast { IsAlive: false } || !player.Seen.Add(unit))
                continue;

            unit.Watchers.Add(player);
            player.ShowSelf(unit.Appearance());
        }
    }

    /// <summary>The list is good until the next call.</summary>
    public List<Unit> Within(Vector2 point, float radius)
    {
        _found.Clear();
        var (first, last) = (SquareOf(point - new Vector2(radius)), SquareOf(point + new Vector2(radius)));
        for (var x = first.X; x <= last.X; x++)
        {
            for (var z = first.Z; z <= last.Z; z++)
            {
                if (!_squares.TryGetValue((x, z), out var units))
                    continue;

                foreach (var unit in units)
                {
                    if (Vector2.DistanceSquared(unit.Position, point) <= radius * radius)
                        _found.Add(unit);
                }
            }
        }
        return _found;
    }

    private static void Hide(Unit unit, Player from)
    {
        from.Seen.Remove(unit);
        unit.Watchers.Remove(from);
        from.ShowSelf(new S2CNwarDisappear { uuid = unit.Uuid });
    }

    private static (int X, int Z) SquareOf(Vector2 point) => ((int)MathF.Floor(point.X / SquareSize), (int)MathF.Floor(point.Y / SquareSize));
}
