using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>A finished model: a tree of nodes with meshes, and the clips that move them.</summary>
public sealed class Model
{
    /// <summary>States that play faster when the figure moves faster.</summary>
    public static readonly IReadOnlyList<string> Walking = ["walk", "run", "run_map", "fightrun"];

    public required ModelNode Root { get; init; }

    /// <summary>The model's own clips. Each becomes a state of its own name, and the first one plays by itself.</summary>
    public IReadOnlyList<AnimationClip> Clips { get; init; } = [];

    /// <summary>Asset path of an animator that several models share, used in place of own clips.</summary>
    public string? Animator { get; init; }

    /// <summary>Materials that nodes refer to by name alone.</summary>
    public IReadOnlyList<ModelMaterial> Materials { get; init; } = [];
}

/// <summary>An object of a model; names are unique among siblings.</summary>
public sealed class ModelNode(string name)
{
    public string Name { get; private set; } = name;

    public Vector3 Position { get; set; }

    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    public Vector3 Scale { get; set; } = Vector3.One;

    public Mesh? Mesh { get; set; }

    /// <inheritdoc cref="MeshRenderer.FarMeshes"/>
    public IReadOnlyList<Mesh> FarMeshes { get; set; } = [];

    /// <inheritdoc cref="MeshRenderer.FarFrom"/>
    public float FarFrom { get; set; }

    /// <inheritdoc cref="MeshRenderer.Reach"/>
    public float Reach { get; set; }

    /// <summary>One material for each part of the mesh: the path of an asset, or the name of one of the model's materials.</summary>
    public IReadOnlyList<string> Materials { get; set; } = [];

    /// <summary>Nodes that move a skinned mesh, by its bone index.</summary>
    public IReadOnlyList<ModelNode> Bones { get; set; } = [];

    /// <summary>Solid ground or walls, for the collision layer.</summary>
    public Mesh? Collision { get; set; }

    public string? Tag { get; set; }

    /// <summary>Further components by class name, each an object whose properties are the stored fields.</summary>
    /// <remarks>Fields may be plain values, vectors, nodes of the same model, clip names, and arrays or objects of these.</remarks>
    public Dictionary<string, object> Components { get; private set; } = [];

    public List<ModelNode> Children { get; private set; } = [];

    /// <summary>This node and all below it.</summary>
    public IEnumerable<ModelNode> Tree => Children.SelectMany(child => child.Tree).Prepend(this);

    /// <summary>The first node with this name, at any depth.</summary>
    public ModelNode this[string wanted] =>
        Tree.FirstOrDefault(node => node.Name == wanted) ?? throw new KeyNotFoundException($"{Name} has no node \"{wanted}\"");

    public ModelNode Add(ModelNode child)
    {
        Children.Add(child);
        return child;
    }

    /// <summary>A copy that shares the meshes, for things without bones.</summary>
    /// <param name="keeps">Which children to copy; by default all.</param>
    public ModelNode Copy(string newName, Func<ModelNode, bool>? keeps = null)
    {
        var copy = (ModelNode)MemberwiseClone();
        (copy.Name, copy.Components) = (newName, new(Components));
        copy.Children = [.. Children.Where(keeps ?? (_ => true)).Select(child => child.Copy(child.Name, keeps))];
        return copy;
    }
}

/// <summary>Names one of the model's own clips, or a clip of its shared animator.</summary>
public sealed record ClipName(string Name);

/// <summary>A material that belongs to one model.</summary>
/// <param name="Picture">A PNG or JPEG file, or null for the plain colour.</param>
public sealed record ModelMaterial(string Name, string Shader, Color Color, byte[]? Picture = null);
