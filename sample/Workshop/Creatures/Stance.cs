using System.Numerics;

namespace Workshop;

/// <summary>A creature's pose at one moment, as offsets of its bones from rest. Stances add up and can be scaled.</summary>
internal sealed class Stance
{
    public static readonly Stance Rest = new([]);

    private readonly Dictionary<(string Bone, Way Way), Vector3> _ways;

    private Stance(Dictionary<(string, Way), Vector3> ways) => _ways = ways;

    /// <summary>What a stance can do to a bone.</summary>
    public enum Way
    {
        Move,
        Turn,
        Grow,
    }

    public Vector3 this[string bone, Way way] => _ways.GetValueOrDefault((bone, way));

    public static Stance operator +(Stance a, Stance b) =>
        new(a._ways.Keys.Union(b._ways.Keys).ToDictionary(key => key, key => a[key.Bone, key.Way] + b[key.Bone, key.Way]));

    public static Stance operator *(Stance stance, float by) => new(stance._ways.ToDictionary(way => way.Key, way => way.Value * by));

    public static Stance Move(string bone, float x, float y, float z) => One(bone, Way.Move, new(x, y, z));

    /// <summary>Degrees: x nods, y turns to the creature's right, z leans to its left. Hanging parts swing back by x, right by z.</summary>
    public static Stance Turn(string bone, float x, float y = 0, float z = 0) => One(bone, Way.Turn, new(x, y, z));

    /// <summary>Turns "name R" by these degrees, and "name L" as its mirror image.</summary>
    public static Stance TurnBoth(string name, float x, float y = 0, float z = 0) => Turn(name + " R", x, y, z) + Turn(name + " L", x, -y, -z);

    public static Stance MoveBoth(string name, float x, float y, float z) => Move(name + " R", x, y, z) + Move(name + " L", -x, y, z);

    /// <summary>Changes a bone's size: 1 doubles a side, -1 leaves nothing of it.</summary>
    public static Stance Grow(string bone, float x, float y, float z) => One(bone, Way.Grow, new(x, y, z));

    /// <summary>Makes a bone taller above 0, flatter below. What it loses in height it gains in width.</summary>
    public static Stance Stretch(string bone, float by) => Grow(bone, -by * 0.55f, by, -by * 0.55f);

    /// <summary>Moves softly from stance to stance.</summary>
    public static Func<float, Stance> Through(bool loop, (float Time, Stance Stance)[] keys)
    {
        var ways = keys.SelectMany(key => key.Stance._ways.Keys).Distinct().ToArray();
        var course = new Course(loop, [.. keys.Select(key => (key.Time, Array.ConvertAll(ways, way => key.Stance[way.Bone, way.Way])))]);
        return time => new(ways.Zip(course.At(time)).ToDictionary());
    }

    private static Stance One(string bone, Way way, Vector3 by) => new(new() { [(bone, way)] = by });
}
