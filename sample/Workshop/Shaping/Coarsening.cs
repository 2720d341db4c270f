using System.Numerics;

namespace Workshop;

/// <summary>Makes forms with fewer triangles, for the distance. Joint after joint is pulled into a neighbour, the least noticeable first.</summary>
/// <remarks>A joint is a place where corners lie. It remembers the planes of the triangles that it stands for, and a pull
/// costs the sum of its squared distances from them.</remarks>
internal sealed class Coarsening
{
    /// <summary>Cosine of the sharpest bend across which a corner takes on another's light and colour.</summary>
    private const float SharpestBend = 0.7f;

    private readonly Corner[] _corners;
    private readonly int[] _jointOf;
    private readonly List<Joint> _joints = [];
    private readonly PriorityQueue<(int From, int To, int Age), float> _pulls = new();

    private sealed class Joint(Vector3 place)
    {
        public Vector3 Place { get; } = place;

        public List<int[]> Triangles { get; } = [];

        public Matrix4x4 Planes { get; set; }

        /// <summary>Grows with every change, to drop pulls that were priced before it.</summary>
        public int Age { get; set; }
    }

    private Coarsening(Shape shape)
    {
        _corners = [.. shape.Corners];
        var numbers = new Dictionary<(int, int, int), int>();
        _jointOf = [.. _corners.Select(corner =>
        {
            if (numbers.TryAdd(Shape.Rounded(corner.Place), _joints.Count))
                _joints.Add(new Joint(corner.Place));
            return numbers[Shape.Rounded(corner.Place)];
        })];
        var triangles = shape.Triangles.Chunk(3).Where(IsWhole).ToList();
        foreach (var triangle in triangles)
        {
            foreach (var corner in triangle)
                JointAt(corner).Triangles.Add(triangle);
        }
        triangles.ForEach(Remember);
        for (var joint = 0; joint < _joints.Count; joint++)
            Price(joint);
    }

    /// <param name="errors">Greatest error of each form, finest first: the root of what a pull may cost.</param>
    public static List<Shape> Steps(Shape shape, IEnumerable<float> errors) => [.. errors.Select(new Coarsening(shape).Reduce)];

    private Shape Reduce(float error)
    {
        while (_pulls.TryPeek(out var pull, out var cost) && cost <= error * error)
        {
            _pulls.Dequeue();
            if (pull.Age == _joints[pull.From].Age)
                Pull(pull.From, pull.To);
        }
        return Cutting.Used(_corners, _joints.SelectMany(joint => joint.Triangles).Distinct().SelectMany(triangle => triangle));
    }

    private Joint JointAt(int corner) => _joints[_jointOf[corner]];

    private bool IsWhole(int[] t) => _jointOf[t[0]] != _jointOf[t[1]] && _jointOf[t[1]] != _jointOf[t[2]] && _jointOf[t[2]] != _jointOf[t[0]];

    private int CornerAt(int[] t, int joint) => _jointOf[t[0]] == joint ? 0 : _jointOf[t[1]] == joint ? 1 : _jointOf[t[2]] == joint ? 2 : -1;

    private Vector3 FaceOf(int[] t) => Vector3.Cross(JointAt(t[1]).Place - JointAt(t[0]).Place, JointAt(t[2]).Place - JointAt(t[0]).Place);

    /// <summary>Adds a triangle's plane to its joints. An open edge also gets an upright plane, so that rims keep their outline.</summary>
    private void Remember(int[] triangle)
    {
        var face = FaceOf(triangle);
        for (var i = 0; i < 3; i++)
        {
            var (joint, next) = (JointAt(triangle[i]), _jointOf[triangle[(i + 1) % 3]]);
            AddPlane(joint, face);
            if (joint.Triangles.Count(other => CornerAt(other, next) >= 0) > 1)
                continue;
            var upright = Vector3.Cross(face, _joints[next].Place - joint.Place);
            AddPlane(joint, upright);
            AddPlane(_joints[next], upright);
        }
    }

    private static void AddPlane(Joint joint, Vector3 face)
    {
        var normal = face / Math.Max(face.Length(), 1e-12f);
        var p = new Vector4(normal, -Vector3.Dot(normal, joint.Place));
        joint.Planes += Matrix4x4.Create(p * p.X, p * p.Y, p * p.Z, p * p.W);
    }

    /// <summary>Queues the joint's cheapest pull.</summary>
    private void Price(int from)
    {
        var joint = _joints[from];
        var (best, least) = (-1, float.MaxValue);
        foreach (var triangle in joint.Triangles)
        {
            var to = _jointOf[triangle[(CornerAt(triangle, from) + 1) % 3]];
            var place = new Vector4(_joints[to].Place, 1);
            var cost = Math.Max(Vector4.Dot(Vector4.Transform(place, joint.Planes), place), LostEdge(from, to));
            if (cost < least && !TurnsOver(from, to))
                (best, least) = (to, cost);
        }
        joint.Age++;
        if (best >= 0)
            _pulls.Enqueue((from, best, joint.Age), least);
    }

    /// <summary>The squared length of the longest edge that would lose its last triangle, or keep only two that lie back to back.</summary>
    /// <remarks>It keeps thin bars from vanishing, whichever side they are seen from.</remarks>
    private float LostEdge(int from, int to)
    {
        var longest = 0f;
        foreach (var triangle in _joints[from].Triangles)
        {
            var at = CornerAt(triangle, from);
            var (next, last) = (_jointOf[triangle[(at + 1) % 3]], _jointOf[triangle[(at + 2) % 3]]);
            if (next == to ? IsLost(last) : last == to ? IsLost(next) : HasTwin(next, last))
                longest = Math.Max(longest, Math.Max(Away(next), Away(last)));
        }
        return longest;

        bool IsLost(int third) => !_joints[third].Triangles.Exists(other => CornerAt(other, from) >= 0 != CornerAt(other, to) >= 0);
        bool HasTwin(int next, int last) => _joints[to].Triangles.Exists(other => CornerAt(other, next) >= 0 && CornerAt(other, last) >= 0);
        float Away(int joint) => Vector3.DistanceSquared(_joints[joint].Place, _joints[to].Place);
    }

    private bool TurnsOver(int from, int to)
    {
        foreach (var triangle in _joints[from].Triangles)
        {
            var at = CornerAt(triangle, from);
            var (b, c) = (JointAt(triangle[(at + 1) % 3]).Place, JointAt(triangle[(at + 2) % 3]).Place);
            if (CornerAt(triangle, to) < 0 && Vector3.Dot(FaceOf(triangle), Vector3.Cross(b - _joints[to].Place, c - _joints[to].Place)) <= 0)
                return true;
        }
        return false;
    }

    /// <summary>Pulls one joint into another.</summary>
    /// <remarks>
    /// A corner becomes the target's corner in the same triangle. Without such a triangle, as at a seam, it only moves.
    /// So does a corner that is pulled over an edge, or the face on this side would be lit like the one on the other.
    /// </remarks>
    private void Pull(int from, int to)
    {
        var (joint, target) = (_joints[from], _joints[to]);
        var neighbours = joint.Triangles.SelectMany(triangle => triangle).Select(corner => _jointOf[corner]).Distinct().ToArray();
        var heirs = new Dictionary<int, int>();
        foreach (var triangle in joint.Triangles.Where(triangle => CornerAt(triangle, to) >= 0))
            heirs[triangle[CornerAt(triangle, from)]] = triangle[CornerAt(triangle, to)];
        foreach (var (triangle, at) in joint.Triangles.Select(triangle => (triangle, CornerAt(triangle, from))).ToArray())
        {
            var corner = triangle[at];
            if (heirs.TryGetValue(corner, out var heir) && Vector3.Dot(_corners[corner].Normal, _corners[heir].Normal) > SharpestBend)
                triangle[at] = heir;
            else
                (_jointOf[corner], _corners[corner]) = (to, _corners[corner] with { Place = target.Place });
        }
        target.Triangles.AddRange(joint.Triangles);
        target.Planes += joint.Planes;
        joint.Triangles.Clear();
        // A price also depends on the neighbours' triangles.
        foreach (var neighbour in neighbours)
            _joints[neighbour].Triangles.RemoveAll(triangle => !IsWhole(triangle));
        foreach (var neighbour in neighbours)
            Price(neighbour);
    }
}
