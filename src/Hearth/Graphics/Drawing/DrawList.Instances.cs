/*
 * Queues draws that have no renderer, between Begin and Finish. AddInstanced keeps the draw and
 * adds one item for each shader pass, with an identity pose as a placeholder. The instances' own
 * poses are read only when Finish packs the item: Pack writes one record, and SpreadInstances
 * turns it into one for each instance in view. AddEffect adds a quad that sorts behind all other
 * groups.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>Adds things without a renderer: meshes at many poses, and effects on the finished picture.</summary>
internal sealed partial class DrawList
{
    /// <summary>Material property with the distance at which instances have shrunk to nothing, and are no longer drawn.</summary>
    private static readonly int _fadeEnd = ShaderProperty.Id("_FadeEnd");

    private static readonly Mesh _wholePicture = Mesh.Quad();

    private readonly List<InstancedDraw> _instanced = [];

    public void AddInstanced(in InstancedDraw draw)
    {
        var material = Camera.Replacement ?? draw.Material;
        if (Camera.SeesOnlyCasters || material.Shader is not { } shader)
            return;
        _instanced.Add(draw);
        var (first, count) = draw.Mesh.PartAt(Math.Clamp(draw.Part, 0, draw.Mesh.PartCount - 1));
        var pose = AddPose(Matrix4x4.Identity, -1, draw.Layer);
        foreach (var pass in shader.Passes)
        {
            _items.Add(new DrawItem
            {
                Source = draw.Mesh,
                FirstIndex = first,
                IndexCount = count,
                Material = material,
                Shader = shader,
                Pass = pass,
                Pose = pose,
                Properties = draw.Properties,
                InstancedNumber = _instanced.Count,
            });
            // Instances share no single distance, so 0 stands in: solid ones sort with the nearest
            // things, transparent ones after those ahead of the camera in the same queue.
            AddEntry(Rank(SortingLayers.Default, 0), 0);
        }
    }

    public void AddEffect(Material material)
    {
        if (material.Shader is not { } shader)
            return;
        var pose = AddPose(Matrix4x4.Identity, -1, Layers.Default);
        foreach (var pass in shader.Passes)
        {
            _items.Add(new DrawItem
            {
                Source = _wholePicture,
                IndexCount = _wholePicture.Triangles.Length,
                Material = material,
                Shader = shader,
                Pass = pass,
                Pose = pose,
            });
            // The highest group comes last, and being odd it never makes Finish clear the depth.
            // The other sort keys stay 0, so effects keep the order in which they were added.
            _order.Add(new SortEntry { Group = int.MaxValue, Item = _items.Count - 1 });
        }
    }

    /// <summary>Replaces the last record, which serves as a pattern, with one record for each instance in view.</summary>
    /// <returns>The number of instances in view.</returns>
    private int SpreadInstances(in InstancedDraw draw, Shader shader, int first)
    {
        Span<Vector4> pattern = stackalloc Vector4[_data.Count - first];
        CollectionsMarshal.AsSpan(_data)[first..].CopyTo(pattern);
        CollectionsMarshal.SetCount(_data, first);

        // Without the property nothing is too far: the square of float.MaxValue is infinity, which
        // no distance exceeds.
        var reach = draw.Material.HasProperty(_fadeEnd) ? draw.Material.GetFloat(_fadeEnd) * _view.Ranges.Y : float.MaxValue;
        // Radius around the mesh's origin, not its centre, so it holds for any rotation: a centre
        // 1 away and a half diagonal of 2 give 3.
        var radius = draw.Mesh.Bounds.Center.Length() + draw.Mesh.Bounds.Extents.Length();
        var frustum = Frustum;
        var poses = CollectionsMarshal.AsSpan(draw.Poses);
        for (var i = 0; i < poses.Length; i++)
        {
            ref readonly var pose = ref poses[i];
            if (Vector3.DistanceSquared(pose.Translation, _eye) > reach * reach)
                continue;
            var scale = MathF.Sqrt(Math.Max(pose.X.LengthSquared(), Math.Max(pose.Y.LengthSquared(), pose.Z.LengthSquared())));
            if (!frustum.Touches(new Bounds(pose.Translation, new Vector3(2 * radius * scale))))
                continue;
            _data.AddRange(pattern);
            // Taken anew for each instance, because AddRange may move the list to a larger array.
            var record = CollectionsMarshal.AsSpan(_data)[^pattern.Length..];
            WriteMatrix(record, pose);
            // The index counts all poses, not just those in view, so values stay with their
            // instance when others are culled.
            if (draw.Properties is { } properties)
                shader.OverrideForInstance(record[RecordHead..], properties, i);
        }
        return (_data.Count - first) / pattern.Length;
    }
}
