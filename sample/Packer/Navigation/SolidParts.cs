using System.Numerics;
using System.Text.Json.Nodes;
using Hearth;
using Packer.Models;

namespace Packer.Navigation;

/// <summary>Finds the solid meshes and boxes in the objects of a scene file.</summary>
internal sealed class SolidParts(ModelSources models, NavMeshSource source)
{
    private static readonly string s_layer = Layers.NameOf(Layers.Collision);

    public void Add(JsonObject node) => Add(node, Matrix4x4.Identity, "");

    public static Vector3 ReadVector(JsonNode json) =>
        json is JsonArray list ? new Vector3((float)list[0]!, (float)list[1]!, (float)list[2]!) : new Vector3((float)json);

    /// <summary>One angle about the up axis, three angles, or a quaternion.</summary>
    public static Quaternion ReadTurn(JsonNode? json) => json switch
    {
        null => Quaternion.Identity,
        JsonArray { Count: 4 } q => new Quaternion((float)q[0]!, (float)q[1]!, (float)q[2]!, (float)q[3]!),
        JsonArray angles => Rotations.FromEuler(ReadVector(angles)),
        _ => Rotations.FromEuler(new Vector3(0, (float)json, 0)),
    };

    private void Add(JsonObject node, in Matrix4x4 parent, string layer)
    {
        if (node["active"] is { } active && !(bool)active)
            return;
        layer = node["layer"]?.ToString() ?? layer;
        var pose = Matrices.FromPose(
            node["position"] is { } place ? ReadVector(place) : Vector3.Zero, ReadTurn(node["rotation"]),
            node["scale"] is { } scale ? ReadVector(scale) : Vector3.One) * parent;
        if (layer == s_layer || layer == Layers.Collision.ToString())
            AddColliders(node, pose);
        foreach (var child in node["children"]?.AsArray() ?? [])
            Add(child!.AsObject(), pose, layer);
    }

    private void AddColliders(JsonObject node, in Matrix4x4 pose)
    {
        foreach (var (key, fields) in node)
        {
            if (fields is not JsonObject || fields["IsTrigger"] is { } trigger && (bool)trigger)
                continue;
            if (key.Split(" #")[0] == nameof(MeshCollider) && (string?)fields["Mesh"] is { } reference)
            {
                var mesh = models.FindMesh(reference) ?? throw new PackMistake($"there is no mesh \"{reference}\"");
                source.Add(mesh.Positions, mesh.Triangles, pose);
            }
            else if (key.Split(" #")[0] == nameof(BoxCollider))
            {
                var box = new Bounds(
                    fields["Center"] is { } center ? ReadVector(center) : Vector3.Zero, fields["Size"] is { } size ? ReadVector(size) : Vector3.One);
                source.Add(box, pose);
            }
        }
    }
}
