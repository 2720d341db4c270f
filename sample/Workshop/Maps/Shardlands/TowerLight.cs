using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Bakes the tower's light map: the braziers of the court warm its foot, and soot darkens it towards the break.</summary>
/// <remarks>The picture runs from the court's side round to the back, the same both ways, and from the ground up.</remarks>
internal static class TowerLight
{
    public const string Picture = "Assets/Res/L_Map/Textures/ShardlandsTowerLight.png";

    private const int Side = 64;
    private const float Height = 22;
    private const float Radius = 7.5f;
    private const float FireReach = 15;

    /// <summary>About where one brazier stands, from the tower's foot. The other is its mirror image.</summary>
    private static readonly Vector3 _brazier = new(7.5f, 1.6f, -11.5f);

    /// <summary>Lights the tower in a part of the map. Parts without the tower stay as they are.</summary>
    public static void Shine(ModelNode part)
    {
        if (part.Children.Find(node => node.Name.StartsWith("Tower", StringComparison.Ordinal)) is not { } tower)
            return;

        (tower.Mesh, tower.FarMeshes) = (Mapped(tower.Mesh!), [.. tower.FarMeshes.Select(Mapped)]);
        part.Components["QuadtreeScenePart"] = new { m_IsDynamicLightmap = true };
        part.Components["TemplateLightmapData"] = new
        {
            m_LightmapLightFiles = new[] { Picture },
            m_RendererInfos = new[] { new { renderer = tower, LightmapIndex = 0, LightmapOffsetScale = new[] { 1, 1, 0, 0 } } },
        };
    }

    public static byte[] Bake()
    {
        var picture = new Texture(Side, Side);
        for (var pixel = 0; pixel < Side * Side; pixel++)
        {
            var (sin, cos) = MathF.SinCos((pixel % Side + 0.5f) / Side * MathF.PI);
            var outwards = new Vector3(sin, 0, -cos);
            var place = outwards * Radius + Vector3.UnitY * ((pixel / Side + 0.5f) / Side * Height);
            var fire = FireOn(place, outwards, _brazier) + FireOn(place, outwards, _brazier with { X = -_brazier.X });
            var soot = Noise.Soft((place.Y - 7 + 5 * Noise.At(place.X * 0.6f, place.Z * 0.6f)) / 12);
            var light = new Vector3(0.5f - 0.16f * soot) + new Vector3(0.5f, 0.22f, 0.02f) * fire;
            picture.Pixels[pixel] = new Color(light.X, light.Y, light.Z);
        }
        return picture.EncodePng();
    }

    private static float FireOn(Vector3 place, Vector3 outwards, Vector3 fire)
    {
        var way = fire - place;
        return Math.Max(0, Vector3.Dot(outwards, Vector3.Normalize(way))) * Math.Max(0, 1 - way.Length() / FireReach);
    }

    /// <summary>A copy of the mesh with places on the light map, since the plain mesh is shared.</summary>
    private static Mesh Mapped(Mesh plain)
    {
        var mesh = new Mesh
        {
            Name = plain.Name,
            Positions = plain.Positions,
            Normals = plain.Normals,
            Uv = plain.Uv,
            Colors = plain.Colors,
            Glazes = plain.Glazes,
            Triangles = plain.Triangles,
            LightUv = [.. plain.Positions.Select(place => new Vector2(Math.Abs(MathF.Atan2(place.X, -place.Z)) / MathF.PI, place.Y / Height))],
        };
        mesh.Apply();
        return mesh;
    }
}
