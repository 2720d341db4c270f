using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>A bone by its place in its parent's space, or without a parent in the model's space.</summary>
public sealed record Bone(string Name, string? Parent, Vector3 Place, Vector3 Turn = default);

/// <summary>A skeleton at rest, with skinned parts hung on its bones.</summary>
public sealed class Rig
{
    private readonly Dictionary<string, int> _index = [];
    private readonly Matrix4x4[] _poses;

    public Rig(params IReadOnlyList<Bone> bones)
    {
        Bones = bones;
        _poses = new Matrix4x4[bones.Count];
        for (var i = 0; i < bones.Count; i++)
        {
            _index[bones[i].Name] = i;
            _poses[i] = Matrix4x4.CreateFromQuaternion(Rotations.FromEuler(bones[i].Turn)) * Matrix4x4.CreateTranslation(bones[i].Place);
            if (bones[i].Parent is { } parent)
                _poses[i] *= _poses[_index[parent]];
        }
    }

    public IReadOnlyList<Bone> Bones { get; }

    public int this[string bone] => _index[bone];

    /// <summary>Place of a bone in the model's space.</summary>
    public Vector3 PlaceOf(string bone) => _poses[_index[bone]].Translation;

    /// <summary>Path of a bone from the model down: "A/B/C".</summary>
    public string PathOf(string bone) => Bones[_index[bone]].Parent is { } parent ? $"{PathOf(parent)}/{bone}" : bone;

    /// <summary>Hangs a shape on a bone. The shape is made in the bone's own space.</summary>
    public Shape Hang(string bone, Shape shape)
    {
        var pose = _poses[_index[bone]];
        return shape.Hang(_index[bone]).Change(corner => corner with
        {
            Place = Vector3.Transform(corner.Place, pose),
            Normal = Vector3.TransformNormal(corner.Normal, pose),
        });
    }

    /// <summary>Adds nodes for all bones below a root.</summary>
    public ModelNode[] AddTo(ModelNode root)
    {
        var nodes = new ModelNode[Bones.Count];
        for (var i = 0; i < nodes.Length; i++)
        {
            var parent = Bones[i].Parent is { } name ? nodes[_index[name]] : root;
            nodes[i] = parent.Add(new ModelNode(Bones[i].Name) { Position = Bones[i].Place, Rotation = Rotations.FromEuler(Bones[i].Turn) });
        }
        return nodes;
    }

    /// <summary>A skinned part of the model, with only the bones that move it.</summary>
    public ModelNode Part(string name, Shape shape, ModelNode[] bones, string material)
    {
        var used = shape.Corners.SelectMany(corner => Used(corner.Bones)).Distinct().Order().ToArray();
        var mesh = shape.Change(corner => corner with { Bones = Renumber(corner.Bones, used) }).ToMesh(name);
        mesh.BindPoses = [.. used.Select(index => Matrix4x4.Invert(_poses[index], out var inverse) ? inverse : Matrix4x4.Identity)];
        return new ModelNode(name) { Mesh = mesh, Bones = [.. used.Select(index => bones[index])], Materials = [material] };
    }

    private static IEnumerable<int> Used(BoneWeights bones)
    {
        int[] numbers = [bones.Bone0, bones.Bone1, bones.Bone2, bones.Bone3];
        for (var i = 0; i < numbers.Length; i++)
        {
            if (bones.Weights[i] > 0)
                yield return numbers[i];
        }
    }

    private static BoneWeights Renumber(BoneWeights bones, int[] used)
    {
        int New(int bone) => Math.Max(0, Array.IndexOf(used, bone));
        return new BoneWeights(New(bones.Bone0), New(bones.Bone1), New(bones.Bone2), New(bones.Bone3), bones.Weights);
    }
}
