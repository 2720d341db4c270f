using System.Numerics;
using System.Text.Json;
using System.Text.Json.Nodes;
using Hearth;
using Packer.Models;

namespace Packer.Navigation;

/// <summary>An object of a scene file, with its pose in the world and the layer that applies to it.</summary>
internal sealed record PlacedObject(JsonObject Node, Matrix4x4 Pose, int Layer)
{
    public string Name => (string?)Node["name"] ?? "";
}

/// <summary>Reads where the objects of a scene file stand, and what is solid about them.</summary>
internal static class SceneObjects
{
    /// <summary>Lists active objects, each followed by those below it.</summary>
    public static IEnumerable<PlacedObject> In(JsonNode? list, PlacedObject? parent = null)
    {
        foreach (var node in (list?.AsArray() ?? []).Select(node => node!.AsObject()).Where(node => (bool?)node["active"] != false))
        {
            var pose = Matrices.FromPose(ReadVector(node["position"]), ReadTurn(node["rotation"]), ReadVector(node["scale"], Vector3.One));
            var layer = node["layer"] is { } own ? StoredValues.ReadInt(own.Deserialize<JsonElement>()) : parent?.Layer ?? Layers.Default;
            var placed = new PlacedObject(node, pose * (parent?.Pose ?? Matrix4x4.Identity), layer);
            yield return placed;
            foreach (var below in In(node["children"], placed))
                yield return below;
        }
    }

    /// <summary>Adds the object's mesh and box colliders, except triggers.</summary>
    public static void AddSolids(PlacedObject placed, ModelSources models, NavMeshSource source)
    {
        foreach (var (key, fields) in placed.Node)
        {
            if (fields is not JsonObject || (bool?)fields["IsTrigger"] == true)
                continue;
            var kind = key.Split(" #")[0];
            if (kind == nameof(MeshCollider) && (string?)fields["Mesh"] is { } reference)
            {
                var mesh = models.FindMesh(reference) ?? throw new PackMistake($"there is no mesh \"{reference}\"");
                source.Add(mesh.Positions, mesh.Triangles, placed.Pose);
            }
            else if (kind == nameof(BoxCollider))
            {
                source.Add(new Bounds(ReadVector(fields["Center"]), ReadVector(fields["Size"], Vector3.One)), placed.Pose);
            }
        }
    }

    public static Vector3 ReadVector(JsonNode? json, Vector3 otherwise = default) =>
        json is null ? otherwise : StoredValues.ReadVector3(json.Deserialize<JsonElement>());

    public static Quaternion ReadTurn(JsonNode? json) =>
        json is null ? Quaternion.Identity : StoredValues.ReadRotation(json.Deserialize<JsonElement>());
}
