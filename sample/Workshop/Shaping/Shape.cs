using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>What a corner of a clay shape carries.</summary>
/// <param name="Clay">Colour of the bare clay; alpha says how open the place is to the sky.</param>
/// <param name="Glaze">Colour of the glaze; alpha falls from 255 where it was poured to 0 where it never comes.</param>
public readonly record struct Corner(Vector3 Place, Vector3 Normal, Vector2 Uv, Color32 Clay, Color32 Glaze, BoneWeights Bones);

/// <summary>Clay in the making. Every step gives a new shape, so that one shape can be used for several things.</summary>
/// <remarks>Glaze runs by the part's present height, so paint and glaze a part before moving it to its place.</remarks>
public sealed class Shape(IReadOnlyList<Corner> corners, IReadOnlyList<int> triangles)
{
    /// <summary>Cosine of the sharpest angle at which faces still look round; sharper ones keep an edge.</summary>
    private const float SharpestBend = 0.4f;

    public static readonly Shape Nothing = new([], []);

    public IReadOnlyList<Corner> Corners { get; } = corners;

    public IReadOnlyList<int> Triangles { get; } = triangles;

    public static Shape operator +(Shape a, Shape b) =>
        new([.. a.Corners, .. b.Corners], [.. a.Triangles, .. b.Triangles.Select(index => index + a.Corners.Count)]);

    public static Shape Join(params IEnumerable<Shape> parts)
    {
        var (corners, triangles) = (new List<Corner>(), new List<int>());
        foreach (var part in parts)
        {
            triangles.AddRange(part.Triangles.Select(index => index + corners.Count));
            corners.AddRange(part.Corners);
        }
        return new Shape(corners, triangles);
    }

    /// <summary>The form of a mesh at a pose, without colours and light.</summary>
    public static Shape Bare(Mesh mesh, Matrix4x4 pose) =>
        new([.. mesh.Positions.Select(place => default(Corner) with { Place = Vector3.Transform(place, pose) })], mesh.Triangles);

    public Shape Move(float x, float y, float z) => Move(new Vector3(x, y, z));

    public Shape Move(Vector3 way) => Change(corner => corner with { Place = corner.Place + way });

    /// <summary>Turns the shape about the origin, in degrees.</summary>
    public Shape Turn(float x, float y, float z) => Turn(Rotations.FromEuler(new Vector3(x, y, z)));

    public Shape Turn(Quaternion turn) => Change(corner => corner with
    {
        Place = Vector3.Transform(corner.Place, turn),
        Normal = Vector3.Transform(corner.Normal, turn),
    });

    public Shape Scale(float by) => Scale(by, by, by);

    /// <summary>Scales the shape; a negative number mirrors it.</summary>
    public Shape Scale(float x, float y, float z)
    {
        var (size, back) = (new Vector3(x, y, z), new Vector3(1 / x, 1 / y, 1 / z));
        var scaled = Change(corner => corner with
        {
            Place = corner.Place * size,
            Normal = Vectors.Normalize(corner.Normal * back),
        });
        return x * y * z > 0 ? scaled : new Shape(scaled.Corners, TurnedRound());
    }

    /// <summary>Moves each corner on its own. The light follows the new form.</summary>
    public Shape Bend(Func<Vector3, Vector3> bend) => Change(corner => corner with { Place = bend(corner.Place) }).Smooth();

    public Shape Paint(Color32 clay) => Change(corner => corner with { Clay = clay with { A = corner.Clay.A } });

    public Shape Paint(Func<Corner, Color32> clay) => Change(corner => corner with { Clay = clay(corner) with { A = corner.Clay.A } });

    /// <summary>Pours glaze from above.</summary>
    /// <param name="from">Height down to which it covers everything.</param>
    /// <param name="to">Height that the longest drips nearly reach.</param>
    /// <param name="drips">Number of drips around the whole part.</param>
    public Shape Glaze(Color32 glaze, float from, float to, int drips = 8) => Change(corner => corner with
    {
        Glaze = glaze with { A = (byte)(255 * Math.Clamp((corner.Place.Y - to) / (from - to), 0, 1)) },
        Uv = corner.Uv with { X = corner.Uv.X * drips / 8 },
    });

    /// <summary>Glazes the shape all over.</summary>
    public Shape Glaze(Color32 glaze) => Change(corner => corner with { Clay = glaze with { A = corner.Clay.A }, Glaze = glaze with { A = 255 } });

    /// <summary>Makes the whole shape move with one bone.</summary>
    public Shape Hang(int bone) => Change(corner => corner with { Bones = new BoneWeights(bone, 0, 0, 0, Vector4.UnitX) });

    public Shape Hang(Func<Vector3, BoneWeights> bones) => Change(corner => corner with { Bones = bones(corner.Place) });

    public Shape Change(Func<Corner, Corner> change) => new([.. Corners.Select(change)], Triangles);

    /// <summary>The shape as seen from within, for rooms.</summary>
    public Shape InsideOut() => new([.. Corners.Select(corner => corner with { Normal = -corner.Normal })], TurnedRound());

    /// <summary>Lights faces like a round surface wherever they meet softly, even across seams.</summary>
    public Shape Smooth()
    {
        var own = new Vector3[Corners.Count];
        for (var i = 0; i + 2 < Triangles.Count; i += 3)
        {
            var (a, b, c) = (Triangles[i], Triangles[i + 1], Triangles[i + 2]);
            var face = Vector3.Cross(Corners[b].Place - Corners[a].Place, Corners[c].Place - Corners[a].Place);
            own[a] += face;
            own[b] += face;
            own[c] += face;
        }
        var sharing = Enumerable.Range(0, own.Length).ToLookup(i => Rounded(Corners[i].Place));
        return new Shape([.. Corners.Select((corner, i) => corner with { Normal = Common(sharing[Rounded(corner.Place)], own, i) })], Triangles);
    }

    public Mesh ToMesh(string name)
    {
        var glazed = Corners.Any(corner => corner.Glaze.A > 0);
        var skinned = Corners.Any(corner => corner.Bones.Weights != Vector4.Zero);
        var mapped = Corners.Any(corner => corner.Uv != Vector2.Zero);
        var mesh = new Mesh
        {
            Name = name,
            Positions = [.. Corners.Select(corner => corner.Place)],
            Normals = [.. Corners.Select(corner => corner.Normal)],
            Uv = mapped ? [.. Corners.Select(corner => corner.Uv)] : [],
            Colors = [.. Corners.Select(corner => corner.Clay)],
            Glazes = glazed ? [.. Corners.Select(corner => corner.Glaze)] : [],
            Weights = skinned ? [.. Corners.Select(corner => corner.Bones)] : [],
            Triangles = [.. Triangles],
        };
        mesh.Apply();
        return mesh;
    }

    /// <summary>The form alone, for a collider.</summary>
    public Mesh ToSolid()
    {
        var mesh = new Mesh { Name = "solid", Positions = [.. Corners.Select(corner => corner.Place)], Triangles = [.. Triangles] };
        mesh.Apply();
        return mesh;
    }

    /// <summary>The shape's triangles, for rays.</summary>
    public TriangleTree ToTree() => new([.. Corners.Select(corner => corner.Place)], [.. Triangles]);

    private int[] TurnedRound() => [.. Triangles.Chunk(3).SelectMany(corners => corners.Reverse())];

    private static Vector3 Common(IEnumerable<int> sharing, Vector3[] own, int index)
    {
        var direction = Vectors.Normalize(own[index] * 1e4f);
        var sum = sharing.Where(other => Vector3.Dot(Vectors.Normalize(own[other] * 1e4f), direction) > SharpestBend)
            .Aggregate(Vector3.Zero, (total, other) => total + own[other]);
        return sum.LengthSquared() > 1e-20f ? Vector3.Normalize(sum) : Vector3.UnitY;
    }

    internal static (int X, int Y, int Z) Rounded(Vector3 place) =>
        ((int)MathF.Round(place.X * 4096), (int)MathF.Round(place.Y * 4096), (int)MathF.Round(place.Z * 4096));
}
