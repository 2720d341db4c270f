/*
 * Samples a glTF animation at even intervals and stores the poses as one track for each animated
 * node. Read chooses the times, ReadTrack evaluates a node at all of them, and PathOf names the
 * node by its way down from the root.
 */
using Hearth;
using SharpGLTF.Schema2;
using Workshop;

namespace Packer.Models;

/// <summary>Turns glTF animations into clips of even steps.</summary>
internal static class GltfClips
{
    private const float StepsPerSecond = 30;

    /// <summary>Names that mark a looping clip. The files do not say which clips loop, but the names of the game's states do.</summary>
    private static readonly string[] _looping = ["idle", "walk", "run", "hold", "stun", "floating"];

    public static AnimationClip Read(Animation animation, Dictionary<Node, ModelNode> nodes, ModelNode root)
    {
        // Some tools put the skeleton's name in front.
        var name = (animation.Name ?? $"clip{animation.LogicalIndex}").Split('|')[^1];
        // About 30 steps a second, but at least one, so that the division below never meets zero:
        // 0.5 s gives 15 steps and 16 times, while 0.01 s rounds to 0 and is raised to 1.
        var steps = Math.Max(1, (int)MathF.Round(animation.Duration * StepsPerSecond));
        var times = Enumerable.Range(0, steps + 1).Select(step => animation.Duration * step / steps).ToArray();
        return new AnimationClip
        {
            Name = name,
            Length = animation.Duration,
            Loop = _looping.Any(word => name.Contains(word, StringComparison.OrdinalIgnoreCase)),
            Bones = [.. nodes.Where(pair => animation.FindChannels(pair.Key).Any())
                .Select(pair => ReadTrack(animation, pair.Key, pair.Value, root, times))],
        };
    }

    /// <summary>
    /// A property without a channel of its own gets an empty list instead of a constant track.
    /// Positions and rotations are mirrored as the meshes are; scales have no direction and stay.
    /// </summary>
    private static BoneTrack ReadTrack(Animation animation, Node node, ModelNode target, ModelNode root, float[] times)
    {
        var poses = times.Select(time => node.GetLocalTransform(animation, time).GetDecomposed()).ToArray();
        return new BoneTrack
        {
            Path = PathOf(target, root)!,
            Positions = animation.FindTranslationChannel(node) is null ? [] : [.. poses.Select(pose => GltfReader.Mirror(pose.Translation))],
            Rotations = animation.FindRotationChannel(node) is null ? [] : [.. poses.Select(pose => GltfReader.Mirror(pose.Rotation))],
            Scales = animation.FindScaleChannel(node) is null ? [] : [.. poses.Select(pose => pose.Scale)],
        };
    }

    /// <summary>
    /// Searches depth first and leaves out the root's own name: for a leg below hips below the root
    /// it gives "hips/leg". The result is null if the wanted node is the root itself or not below
    /// it.
    /// </summary>
    private static string? PathOf(ModelNode wanted, ModelNode from)
    {
        foreach (var child in from.Children)
        {
            if (child == wanted)
                return child.Name;
            if (PathOf(wanted, child) is { } below)
                return $"{child.Name}/{below}";
        }
        return null;
    }
}
