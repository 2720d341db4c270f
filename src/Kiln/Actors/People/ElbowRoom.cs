using System.Numerics;
using Hearth;
using zr.Dungeon;

namespace zr;

/// <summary>Finds the local player a place before a person, so that players who come for the same reason do not stand inside each other.</summary>
internal static class ElbowRoom
{
    /// <summary>Distance between two places.</summary>
    private const float Width = 1;

    /// <summary>Players this near to a place occupy it.</summary>
    private const float Occupied = 0.9f;

    /// <summary>Places at the sides are nearer to the person by this factor, to be within reach on uneven ground too.</summary>
    private const float Nearer = 0.9f;

    /// <summary>How far other players may be ahead of where this client shows them: about a second's walk, since both clients may be slow.</summary>
    private const float Lag = 5;

    /// <summary>The places in the order of choice: where the player is, then to either side.</summary>
    private static readonly int[] _places = [0, 1, -1, 2, -2];

    /// <summary>The first free place; the player's own position if all are taken.</summary>
    /// <remarks>Of players who arrive together, the one with the lowest id chooses first.</remarks>
    public static Vector3 Find(Actor player, Vector3 person)
    {
        var others = ActorManager.Instance?.PlayerSet.Values.Where(other => other != player).ToList() ?? [];
        var before = others.Count(other => other.IsWalking() && other.UID.obj_idx < player.UID.obj_idx && IsNear(other, player.Position, Lag));
        var way = (player.Position - person) * Nearer;
        var angle = Width / Math.Max(Width, way.Length());
        foreach (var steps in _places)
        {
            var place = steps == 0 ? player.Position : person + Vector3.Transform(way, Quaternion.CreateFromAxisAngle(Vector3.UnitY, steps * angle));
            var isFree = !others.Exists(other => !other.IsWalking() && IsNear(other, place, Occupied))
                && (steps == 0 || !ZNavMesh.Raycast(player.Position, place, out _, LevelManager.Instance.AreaExclude));
            if (isFree && before-- == 0)
                return place;
        }
        return player.Position;
    }

    private static bool IsNear(Actor other, Vector3 place, float distance) =>
        AIHelper.DistanceSquare(other.Position, place) < distance * distance;
}
