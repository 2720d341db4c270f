using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Finds the colours of a mesh of clay and glaze in a portrait's light. The viewer looks down the z axis.</summary>
/// <param name="shines">Whether the mesh gives its own light and takes none.</param>
internal sealed class ClaySurface(Mesh mesh, Matrix4x4 pose, bool shines)
{
    private const float Gamma = 2.2f;
    private const float DripsAround = 8;

    private static readonly Vector3 _toLamp = Vector3.Normalize(new Vector3(-0.45f, 0.6f, 0.75f));
    private static readonly Vector3 _halfway = Vector3.Normalize(_toLamp + Vector3.UnitZ);
    private static readonly Vector3 _lamp = new(0.82f, 0.73f, 0.6f);
    private static readonly Vector3 _sky = new(0.62f, 0.62f, 0.68f);

    /// <param name="shares">The share of each of a triangle's corners.</param>
    public Vector3 ColorAt(int[] corners, Vector3 shares)
    {
        Vector4 Mix(Func<int, Vector4> at) => at(corners[0]) * shares.X + at(corners[1]) * shares.Y + at(corners[2]) * shares.Z;

        var clay = Mix(i => (Color)mesh.Colors[i]);
        if (shines)
            return clay.AsVector3();
        var glaze = mesh.Glazes.Length > 0 ? Mix(i => (Color)mesh.Glazes[i]) : default;
        var isGlazed = glaze.W > GlazeEnd(Mix(i => mesh.Uv[i].AsVector4()).X * DripsAround);
        var normal = Vectors.Normalize(Vector3.TransformNormal(Mix(i => mesh.Normals[i].AsVector4()).AsVector3(), pose));

        var facing = Math.Max(0, (Vector3.Dot(normal, _toLamp) + 0.2f) / 1.2f);
        var light = _sky * (0.8f + 0.2f * normal.Y) * clay.W + _lamp * facing * facing * (0.6f + 0.4f * clay.W);
        var peak = Math.Max(0, Vector3.Dot(normal, _halfway));
        var gloss = 0.1f * MathF.Pow(peak, 16) + 0.4f * MathF.Pow(peak, 120) + 0.25f * MathF.Pow(1 - Math.Max(0, normal.Z), 4);
        var lit = Power((isGlazed ? glaze : clay).AsVector3(), Gamma) * light + new Vector3(gloss * clay.W * (isGlazed ? 1 : 0.1f));
        return Power(Vector3.Min(lit, Vector3.One), 1 / Gamma);
    }

    /// <summary>Where the glaze ends at a place around the pot: round tongues of different lengths.</summary>
    private static float GlazeEnd(float around)
    {
        var tongue = MathF.Floor(around);
        var aside = 2 * (around - tongue) - 1;
        var length = 0.6f + 0.4f * MathF.Sin(tongue * 2.4f);
        return 0.56f - 0.36f * length * MathF.Sqrt(Math.Max(0, 1 - aside * aside * 1.6f));
    }

    private static Vector3 Power(Vector3 color, float by) => new(MathF.Pow(color.X, by), MathF.Pow(color.Y, by), MathF.Pow(color.Z, by));
}
