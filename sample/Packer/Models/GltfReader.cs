/*
 * Turns the default scene of a glTF file into a Model with its nodes, meshes, clips and materials.
 * Read makes a new reader for each file, and a first walk over the scene fills its map from glTF
 * nodes to model nodes. Meshes and clips look nodes up in that map, so the walk has to be complete
 * before either is read. Positions, rotations and bind poses pass through Mirror, which keeps them
 * in one space.
 */
using System.Numerics;
using SharpGLTF.Schema2;
using Workshop;

namespace Packer.Models;

/// <summary>Reads binary glTF files. They are right-handed, so x is negated.</summary>
internal sealed class GltfReader
{
    private readonly Dictionary<Node, ModelNode> _nodes = [];

    private GltfReader()
    {
    }

    public static Model Read(string path)
    {
        try
        {
            return new GltfReader().Convert(ModelRoot.Load(path), Path.GetFileNameWithoutExtension(path));
        }
        catch (Exception failure) when (failure is not PackMistake)
        {
            // Only the message is kept; a PackMistake passes through unchanged.
            throw new PackMistake(failure.Message);
        }
    }

    internal static Vector3 Mirror(Vector3 v) => v with { X = -v.X };

    /// <summary>
    /// Mirroring along x keeps turns about x and reverses those about y and z.
    /// </summary>
    internal static Quaternion Mirror(Quaternion q) => new(q.X, -q.Y, -q.Z, q.W);

    private static Matrix4x4 Mirror(Matrix4x4 matrix)
    {
        var flip = Matrix4x4.CreateScale(-1, 1, 1);
        // The flip is its own inverse, so this is the same transform seen in mirrored space: a
        // translation of (2, 3, 4) becomes (-2, 3, 4).
        return flip * matrix * flip;
    }

    private Model Convert(ModelRoot file, string name)
    {
        var root = new ModelNode(name);
        foreach (var node in file.DefaultScene.VisualChildren)
            AddNode(node, root);
        foreach (var (node, target) in _nodes.Where(pair => pair.Key.Mesh is not null))
            AddMesh(node, target);
        return new Model
        {
            Root = root,
            Clips = [.. file.LogicalAnimations.Select(animation => GltfClips.Read(animation, _nodes, root))],
            Materials = [.. file.LogicalMaterials.Select(Convert)],
        };
    }

    private void AddNode(Node node, ModelNode parent)
    {
        var name = node.Name ?? $"node{node.LogicalIndex}";
        // A second sibling "Wheel" with the logical index 7 becomes "Wheel7".
        if (parent.Children.Exists(child => child.Name == name))
            name += node.LogicalIndex;
        var pose = node.LocalTransform.GetDecomposed();
        var target = parent.Add(new ModelNode(name)
        {
            Position = Mirror(pose.Translation),
            Rotation = Mirror(pose.Rotation),
            Scale = pose.Scale,
        });
        _nodes[node] = target;
        foreach (var child in node.VisualChildren)
            AddNode(child, target);
    }

    private void AddMesh(Node node, ModelNode target)
    {
        target.Mesh = GltfMeshes.Read(node.Mesh);
        target.Materials = [.. node.Mesh.Primitives.Select(part => NameOf(part.Material))];
        if (node.Skin is null)
            return;
        // A joint outside the default scene is not in the map; the failed lookup ends as a
        // PackMistake in Read.
        target.Bones = [.. node.Skin.Joints.Select(joint => _nodes[joint])];
        target.Mesh.BindPoses = [.. node.Skin.InverseBindMatrices.Select(Mirror)];
    }

    private static string NameOf(Material? material) => material is null ? "" : material.Name ?? $"material{material.LogicalIndex}";

    private static ModelMaterial Convert(Material material)
    {
        // Unlit is tested first, so an unlit material that also blends gets "Hearth/Unlit".
        var shader = material.Unlit ? "Hearth/Unlit" : material.Alpha == AlphaMode.BLEND ? "Unlit/Transparent" : "Hearth/Lit";
        if (material.FindChannel("BaseColor") is not { } channel)
            return new ModelMaterial(NameOf(material), shader, Hearth.Color.White);
        var color = channel.Color;
        var picture = channel.Texture?.PrimaryImage?.Content.Content.ToArray();
        return new ModelMaterial(NameOf(material), shader, new Hearth.Color(color.X, color.Y, color.Z, color.W), picture);
    }
}
