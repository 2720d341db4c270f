using System.Numerics;

namespace Hearth.Gallery;

/// <summary>Turns a profile round the y axis into a clay mesh, glazed from the top down.</summary>
internal static class Lathe
{
    /// <param name="profile">Radius and height from the foot to the inside of the neck.</param>
    /// <param name="glazedTo">Height down to which the glaze runs.</param>
    public static Mesh Turn(Vector2[] profile, int facets, Color32 clay, Color32 glaze, float glazedTo, float glazedFrom)
    {
        var rings = profile.Length;
        var (positions, uv, colors, glazes, triangles) =
            (new List<Vector3>(), new List<Vector2>(), new List<Color32>(), new List<Color32>(), new List<int>());
        for (var ring = 0; ring < rings; ring++)
        {
            for (var facet = 0; facet <= facets; facet++)
            {
                var (sin, cos) = MathF.SinCos(facet * MathF.Tau / facets);
                var (radius, height) = (profile[ring].X, profile[ring].Y);
                positions.Add(new Vector3(cos * radius, height, sin * radius));
                uv.Add(new Vector2(facet / (float)facets, ring / (rings - 1f)));
                colors.Add(clay);
                var poured = Math.Clamp((height - glazedTo) / (glazedFrom - glazedTo), 0, 1);
                glazes.Add(glaze with { A = (byte)(poured * 255) });
                if (ring == 0 || facet == 0)
                    continue;
                var here = positions.Count - 1;
                var below = here - facets - 1;
                triangles.AddRange([below - 1, here - 1, here, below - 1, here, below]);
            }
        }
        var mesh = new Mesh
        {
            Positions = [.. positions], Uv = [.. uv], Colors = [.. colors], Glazes = [.. glazes], Triangles = [.. triangles],
        };
        mesh.ComputeNormals();
        CloseSeam(mesh, rings, facets);
        mesh.Apply();
        return mesh;
    }

    /// <summary>First and last facet share a place but not a vertex.</summary>
    private static void CloseSeam(Mesh mesh, int rings, int facets)
    {
        for (var ring = 0; ring < rings; ring++)
        {
            var (first, last) = (ring * (facets + 1), ring * (facets + 1) + facets);
            mesh.Normals[first] = mesh.Normals[last] = Vector3.Normalize(mesh.Normals[first] + mesh.Normals[last]);
        }
    }
}
