/*
 * Collects the solid geometry of a scene object and everything below it into a NavMeshSource. The
 * public Add starts at the world's origin on the default layer; the private one works out each
 * object's pose and layer, adds its colliders if it is on the collision layer, and goes on to the
 * children.
 */
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Nodes;
using Hearth;
using Packer.Models;

namespace Packer.Navigation;

/// <summary>Finds the solid meshes and boxes in the objects of a scene file.</summary>
internal sealed class SolidParts(ModelSources models, NavMeshSource source)
{
    public void Add(JsonObject node) => Add(node, Matrix4x4.Identity, Layers.Default);

    public static Vector3 ReadVector(JsonNode json) => StoredValues.ReadVector3(json.Deserialize<JsonElement>());

    public static Quaternion ReadTurn(JsonNode? json) =>
        json is null ? Quaternion.Identity : StoredValues.ReadRotation(json.Deserialize<JsonElement>());

    private void Add(JsonObject node, in Matrix4x4 parent, int layer)
    {
        // An inactive object takes its whole subtree with it.
        if (node["active"] is { } active && !(bool)active)
            return;
        // The parameter is this call's own copy, so the change reaches the children but not the
        // siblings.
        if (node["layer"] is { } own)
            layer = StoredValues.ReadInt(own.Deserialize<JsonElement>());
        // The local pose comes first in the product: without turns or scaling, a child at x = 1
        // under a parent at x = 5 stands at x = 6.
        var pose = Matrices.FromPose(
            node["position"] is { } place ? ReadVector(place) : Vector3.Zero, ReadTurn(node["rotation"]),
            node["scale"] is { } scale ? ReadVector(scale) : Vector3.One) * parent;
        if (layer == Layers.Collision)
            AddColliders(node, pose);
        foreach (var child in node["children"]?.AsArray() ?? [])
            Add(child!.AsObject(), pose, layer);
    }

    private void AddColliders(JsonObject node, in Matrix4x4 pose)
    {
        foreach (var (key, fields) in node)
        {
            // Names, numbers and arrays are skipped first, as only an object can be asked for
            // "IsTrigger".
            if (fields is not JsonObject || fields["IsTrigger"] is { } trigger && (bool)trigger)
                continue;
            // Only the part before " #" names the class, so "BoxCollider #2" is a BoxCollider too.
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
