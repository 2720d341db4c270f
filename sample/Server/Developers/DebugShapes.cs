/*
 * Draws debugging shapes on the screens of players who have switched them on. Each map tick
 * extends a watcher's path by a line from the last drawn point to his position, and each echoed
 * blow of his adds a marker, a circle and a label. Both read _watchers, which Switch fills and
 * which is emptied of players who leave. Positions are scaled by Ground.Hundredths before they are
 * sent.
 */
using System.Numerics;
using System.Text;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Shows developers how the server sees them: the path that they walked, and where their blows land.</summary>
[Service]
public sealed class DebugShapes
{
    private const uint Red = 1, Blue = 3, Yellow = 4, White = 7;
    private const uint Seconds = 2, FontSize = 20;

    /// <summary>In units.</summary>
    private const float PathRadius = 0.06f, MarkerRadius = 0.4f, ShortestStep = 0.5f;

    /// <summary>The watching players, and where each one's drawn path ends.</summary>
    private readonly Dictionary<Player, Vector2> _watchers = [];

    public DebugShapes(Maps maps, Blows blows, Travel travel, Players players)
    {
        maps.Ticked += DrawPaths;
        blows.Echoing += DrawBlow;
        // Restarts a watcher's path where he arrives; otherwise the next line would begin at a
        // point of the map he came from.
        travel.Arrived += player => Switch(player, _watchers.ContainsKey(player));
        players.Left += player => Switch(player, false);
    }

    public void Switch(Player player, bool isOn)
    {
        // Switching on again also moves the start of the next line to the present position.
        if (isOn)
            _watchers[player] = player.Position;
        else
            _watchers.Remove(player);
    }

    private void DrawPaths(Map map)
    {
        if (_watchers.Count == 0)
            return;

        // Each watcher is handled in the tick of his own map. The list is a copy, because the loop
        // writes to _watchers.
        foreach (var (player, last) in _watchers.Where(watcher => watcher.Key.Map == map).ToList())
        {
            // The stored point stays, so short moves add up: after steps of 0.2 in one direction,
            // the third draws a line of 0.6.
            if (last.DistanceTo(player.Position) < ShortestStep)
                continue;
            var (from, to) = (last * Ground.Hundredths, player.Position * Ground.Hundredths);
            player.ShowSelf(new S2CMwarDebugLine
            {
                color = Blue,
                px1 = from.X,
                py1 = from.Y,
                px2 = to.X,
                py2 = to.Y,
                radius = PathRadius * Ground.Hundredths,
                time = Seconds,
            });
            _watchers[player] = player.Position;
        }
    }

    private void DrawBlow(Cast cast)
    {
        if (cast.Caster is not Player player || !_watchers.ContainsKey(player) || cast.Skill.Outcome is not { Power: > 0 } outcome)
            return;

        // Falls back to the caster if the skill needs no target or the cast has none.
        var at = ((cast.Skill.NeedsTarget ? cast.Target : null) ?? player).Position * Ground.Hundredths;
        // The circle takes a width, so a radius of 3 units is sent as 6 units, scaled.
        var width = (uint)(2 * outcome.Radius * Ground.Hundredths);
        player.ShowSelf(new S2CMwarDebugPos { color = Yellow, px = at.X, py = at.Y, radius = MarkerRadius * Ground.Hundredths });
        // The time is multiplied by 1000 here, unlike that of the line and the word.
        player.ShowSelf(new S2CMwarDebugCircle { color = Red, px = at.X, py = at.Y, size = width, time = Seconds * 1000 });
        player.ShowSelf(new S2CMwarDebugWord
        {
            color = White,
            px = at.X,
            py = at.Y,
            size = FontSize,
            word = Encoding.UTF8.GetBytes($"skill {cast.Skill.Id}"),
            time = Seconds,
        });
    }
}
