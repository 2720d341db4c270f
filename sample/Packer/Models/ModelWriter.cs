/*
 * Turns a Model into bundle members and template JSON that refer to each other by "path#member".
 * The constructor does the groundwork in two steps: Visit numbers the nodes and names the meshes,
 * then the components are converted, which also collects the nodes that need an id and the clips
 * that are cued. Template, Members and Tree only read these collections, so they can be called
 * repeatedly and in any order. Describe writes a node and calls itself for the children, while
 * References lists what the template depends on.
 */
using System.Numerics;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Hearth;
using Workshop;

namespace Packer.Models;

/// <summary>Writes a model as the members of one bundle and as the template that puts them together.</summary>
internal sealed class ModelWriter
{
    public const string AnimatorMember = "animator";

    private readonly string _path;
    private readonly Model _model;
    /// <summary>
    /// Filled in depth-first order, parents before children, so the root is "node0".
    /// </summary>
    private readonly Dictionary<ModelNode, string> _ids = [];

    /// <summary>Nodes that others refer to, and which therefore get an id.</summary>
    private readonly HashSet<ModelNode> _named = [];

    /// <summary>
    /// Converted once in the constructor; Describe puts copies into each tree.
    /// </summary>
    private readonly Dictionary<ModelNode, JsonObject> _components = [];
    private readonly HashSet<string> _cuedClips = [];
    /// <summary>
    /// Member names by mesh, so a mesh that several nodes share is written once.
    /// </summary>
    private readonly Dictionary<Mesh, string> _meshes = [];

    public ModelWriter(string assetPath, Model model)
    {
        _path = PackOutput.ReferenceTo(assetPath);
        _model = model;
        Visit(model.Root);
        // This needs the ids of all nodes, since a component may refer to a node further down the
        // tree. It must also come before any Describe, which writes an id only for nodes that are
        // already in _named.
        foreach (var node in _ids.Keys)
            _components[node] = new JsonObject(node.Components.Select(component => KeyValuePair.Create(component.Key, Value(component.Value))));
    }

    /// <summary>
    /// A model with clips uses the animator in its own bundle; otherwise it uses the one that the
    /// model names, if any.
    /// </summary>
    private string? Animator => _model.Clips.Count > 0 ? Own(AnimatorMember) : _model.Animator;

    public BundleMember Template() => Json(Bundle.MainMember, AssetKind.Template, Tree(), References());

    /// <summary>All members of the bundle: the template, then meshes, materials with their pictures, clips and the animator.</summary>
    public IEnumerable<BundleMember> Members()
    {
        yield return Template();
        foreach (var (mesh, name) in _meshes)
            yield return new BundleMember(name, AssetKind.Mesh, MeshFormat.Write(mesh));
        foreach (var material in _model.Materials)
        {
            // The picture becomes a member of its own, "Bark picture" for a material "Bark", and
            // the material lists it as a reference.
            var picture = material.Picture is null ? null : material.Name + " picture";
            if (picture is not null)
                yield return new BundleMember(
                    picture, AssetKind.Texture, TextureAssetFormat.Write(material.Picture, TextureWrap.Repeat, mipmaps: true));
            yield return Json(material.Name, AssetKind.Material, Describe(material, picture), picture is null ? [] : [Own(picture)]);
        }
        // Without clips, Animator does not point into this bundle, so there is no animator member
        // to write.
        if (_model.Clips.Count == 0)
            yield break;
        foreach (var member in AnimatorMembers.Make(_path, AnimatorMember, _model.Clips, [], Model.Walking))
            yield return member;
    }

    /// <summary>Finds a mesh by the name of its member.</summary>
    public Mesh? FindMesh(string member) => _meshes.FirstOrDefault(mesh => mesh.Value == member).Key;

    /// <summary>The objects of the model, as a template writes them.</summary>
    /// <param name="bare">Leaves out the game's components, which the engine alone does not know.</param>
    public JsonObject Tree(bool bare = false)
    {
        var root = Describe(_model.Root, bare);
        if (Animator is { } animator)
            root["Animator"] = new JsonObject { ["States"] = animator };
        return root;
    }

    private void Visit(ModelNode node)
    {
        _ids[node] = $"node{_ids.Count}";
        // Skinned renderers refer to bones by id, so bones need one even if no component mentions
        // them.
        _named.UnionWith(node.Bones);
        // The count is taken before the mesh is added, so names run "mesh0", "mesh1" and so on. A
        // mesh met again keeps its first name.
        foreach (var mesh in new[] { node.Mesh, node.Collision }.OfType<Mesh>().Concat(node.FarMeshes))
            _meshes.TryAdd(mesh, $"mesh{_meshes.Count}");
        foreach (var child in node.Children)
            Visit(child);
    }

    private JsonObject Describe(ModelNode node, bool bare)
    {
        var json = new JsonObject { ["name"] = node.Name };
        if (_named.Contains(node))
            json["id"] = _ids[node];
        // Position, rotation and scale are left out at their defaults, which SceneObjects and
        // SolidParts also assume for missing entries.
        if (node.Position != Vector3.Zero)
            json["position"] = new JsonArray(node.Position.X, node.Position.Y, node.Position.Z);
        if (node.Rotation != Quaternion.Identity)
            json["rotation"] = new JsonArray(node.Rotation.X, node.Rotation.Y, node.Rotation.Z, node.Rotation.W);
        if (node.Scale != Vector3.One)
            json["scale"] = new JsonArray(node.Scale.X, node.Scale.Y, node.Scale.Z);
        if (node.Mesh is { } mesh)
            AddRenderer(json, node, Own(_meshes[mesh]));
        if (node.Collision is { } solid)
        {
            // The layer counts for the whole object, and the navigation readers pass it on to
            // children without a layer of their own.
            json["layer"] = Layers.NameOf(Layers.Collision);
            json["MeshCollider"] = new JsonObject { ["Mesh"] = Own(_meshes[solid]) };
        }
        if (node.Tag is not null)
            json["tag"] = node.Tag;
        // A JsonNode can have only one parent, so adding the stored fields themselves would fail
        // on the second tree.
        foreach (var (className, fields) in _components[node].Where(component => !bare || IsOfEngine(component.Key)))
            json[className] = fields!.DeepClone();
        if (node.Children.Count > 0)
            json["children"] = List(node.Children, child => Describe(child, bare));
        return json;
    }

    private void AddRenderer(JsonObject json, ModelNode node, string mesh)
    {
        var materials = List(node.Materials, name => (JsonNode)MaterialPath(name));
        // A node with bones gets a skinned renderer and nothing else: its Reach and FarMeshes are
        // not written.
        if (node.Bones.Count > 0)
        {
            json["SkinnedRenderer"] = new JsonObject
            {
                ["SharedMesh"] = mesh,
                ["SharedMaterials"] = materials,
                ["Bones"] = List(node.Bones, bone => "#" + _ids[bone]),
            };
            return;
        }
        json["MeshHolder"] = new JsonObject { ["Mesh"] = mesh };
        var renderer = json["MeshRenderer"] = new JsonObject { ["SharedMaterials"] = materials };
        if (node.Reach > 0)
            renderer[nameof(MeshRenderer.Reach)] = node.Reach;
        // FarFrom is written only together with far meshes.
        if (node.FarMeshes.Count == 0)
            return;
        renderer[nameof(MeshRenderer.FarMeshes)] = List(node.FarMeshes, far => (JsonNode)Own(_meshes[far]));
        renderer[nameof(MeshRenderer.FarFrom)] = node.FarFrom;
    }

    /// <summary>Writes the value of a component's field as a template has it.</summary>
    private JsonNode? Value(object? value)
    {
        // The order of the cases matters: Vector3 is itself a ValueType, so it has to be caught
        // before the general case. Any other object is written property by property, each through
        // this method again.
        switch (value)
        {
            case ModelNode node:
                _named.Add(node);
                return "#" + _ids[node];
            case ClipName clip:
                // A clip "Walk" becomes "path#Walk" in this bundle if the model has clips, or else
                // a member of the animator that the model names. Either way it is remembered for
                // References.
                var reference = _model.Clips.Count > 0 ? Own(clip.Name) : $"{_model.Animator}#{clip.Name}";
                _cuedClips.Add(reference);
                return reference;
            case Vector3 vector:
                return new JsonArray(vector.X, vector.Y, vector.Z);
            case Array items:
                return List(items.Cast<object>(), Value);
            case null or string or ValueType:
                return JsonSerializer.SerializeToNode(value);
            default:
                return new JsonObject(value.GetType().GetProperties().Select(field => KeyValuePair.Create(field.Name, Value(field.GetValue(value)))));
        }
    }

    private string[] References()
    {
        var materials = _ids.Keys.SelectMany(node => node.Materials).Select(MaterialPath).Where(path => path.Length > 0);
        var all = materials.Concat(_meshes.Values.Select(Own)).Concat(_cuedClips);
        // Nodes often share materials, so duplicates are removed. Empty material paths were
        // dropped above, as they point to nothing.
        return [.. (Animator is { } animator ? all.Append(animator) : all).Distinct()];
    }

    /// <summary>Names without a folder are the model's own materials; an empty name draws nothing.</summary>
    private string MaterialPath(string name) => name.Length == 0 || name.Contains('/') || name.Contains(':') ? name : Own(name);

    private string Own(string member) => $"{_path}#{member}";

    private JsonObject Describe(ModelMaterial material, string? picture)
    {
        var color = material.Color;
        var values = new JsonObject { ["_Color"] = new JsonArray(color.R, color.G, color.B, color.A) };
        if (picture is not null)
            values["_MainTex"] = Own(picture);
        return new JsonObject { ["shader"] = material.Shader, ["values"] = values };
    }

    /// <summary>
    /// A class that the registry does not find counts as the game's, so a bare tree leaves it out.
    /// </summary>
    private static bool IsOfEngine(string className) => ClassRegistry.Find(className)?.Namespace == nameof(Hearth);

    private static BundleMember Json(string name, AssetKind kind, JsonObject json, string[] references) =>
        new(name, kind, Encoding.UTF8.GetBytes(json.ToJsonString())) { References = references };

    private static JsonArray List<T>(IEnumerable<T> items, Func<T, JsonNode?> convert) => [.. items.Select(convert)];
}
