using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>Everything that one camera sees in one frame: collected, sorted once, then packed into few calls.</summary>
/// <remarks>Fill it in this order: <see cref="Begin"/>, canvases, renderers, <see cref="Finish"/>.
/// Its lists keep their memory, so a steady frame allocates nothing.</remarks>
internal sealed partial class DrawList
{
    private const int LastSolidQueue = 2500;

    private readonly List<DrawItem> _items = [];
    private readonly List<Pose> _poses = [];
    private ViewValues _view;
    private Vector3 _eye;
    private Vector3 _forward;
    private bool _orthographic;
    private bool _mirrored;

    public DrawList() => _compare = Compare;

    public Camera Camera { get; private set; } = null!;

    /// <summary>Area of the target that the picture covers, in pixels.</summary>
    public Rect Pixels { get; private set; }

    public ref readonly ViewValues View => ref _view;

    public Frustum Frustum { get; private set; }

    public void Begin(Camera camera, in ViewValues view)
    {
        Camera = camera;
        Pixels = camera.PixelRect;
        _view = view;
        _eye = camera.Transform.Position;
        _forward = camera.Transform.Forward;
        _orthographic = camera.Orthographic;
        _mirrored = Application.Rendering.InvertsCulling;
        Frustum = new Frustum(camera.CullingMatrix);
        _items.Clear();
        _poses.Clear();
        _instanced.Clear();
        _canvasRanks.Clear();
        _data.Clear();
        _calls.Clear();
        _order.Clear();
        _shapeVertices.Clear();
        _shapeIndices.Clear();
    }

    /// <summary>Adds a mesh at one pose, with all its materials.</summary>
    public void Add(Renderer renderer, Mesh mesh, in Matrix4x4 pose) =>
        AddParts(renderer, mesh, AddPose(pose, -1, renderer.SceneObject.Layer));

    /// <summary>Adds a mesh moved by bones. A missing bone counts as being at the renderer's object.</summary>
    public void AddSkinned(Renderer renderer, Mesh mesh, Transform?[] bones)
    {
        var bindPoses = mesh.BindPoses;
        var first = _data.Count;
        CollectionsMarshal.SetCount(_data, first + bindPoses.Length * 3);
        var data = CollectionsMarshal.AsSpan(_data)[first..];
        for (var i = 0; i < bindPoses.Length; i++)
        {
            var bone = i < bones.Length ? bones[i] : null;
            var moved = bone.IsAlive() ? bindPoses[i] * bone.LocalToWorld : renderer.Transform.LocalToWorld;
            WriteMatrix(data[(i * 3)..], moved);
        }
        AddParts(renderer, mesh, AddPose(Matrix4x4.Identity, first, renderer.SceneObject.Layer));
    }

    /// <summary>Adds a canvas. Canvases are added before all renderers, in their own drawing order.</summary>
    /// <remarks>An empty canvas does not separate what is drawn before it from what comes after.</remarks>
    public void AddCanvas(CanvasEntry canvas)
    {
        var drawing = canvas.Drawing;
        if (drawing.Batches.IsEmpty)
            return;
        var pose = AddPose(drawing.LocalToWorld, -1, drawing.LayerOwner.Layer);
        _canvasRanks.Add(Rank(drawing.SortingLayer, drawing.SortingOrder));
        foreach (var batch in drawing.Batches)
        {
            var rendering = Application.Rendering;
            var material = batch.Step == MaskStep.Draw ? batch.Material ?? rendering.InterfaceMaterial : rendering.MaskMaterial;
            if (material.Shader is not { } shader || batch.IndexCount <= 0)
                continue;
            foreach (var pass in shader.Passes)
            {
                _items.Add(new DrawItem
                {
                    Source = canvas,
                    FirstIndex = batch.FirstIndex,
                    IndexCount = batch.IndexCount,
                    Material = material,
                    Shader = shader,
                    Pass = pass,
                    Pose = pose,
                    Picture = batch.Texture,
                    Clip = batch.Clip,
                    MaskStep = batch.Step,
                    MaskDepth = batch.MaskDepth,
                });
                AddCanvasEntry();
            }
        }
    }

    private void AddParts(Renderer renderer, Mesh mesh, int pose)
    {
        // While a new map loads, the old map's objects still exist, but their meshes are destroyed.
        if (mesh.Destroyed)
            return;
        for (var i = 0; i < renderer.MaterialCount; i++)
        {
            var (first, count) = mesh.PartAt(Math.Min(i, mesh.PartCount - 1));
            AddItem(renderer, i, mesh, first, count, pose);
        }
    }

    private void AddItem(Renderer renderer, int materialIndex, Mesh? mesh, int first, int count, int pose)
    {
        if (count <= 0 || renderer.DrawnMaterial(materialIndex) is not { Shader: { } shader } material)
            return;
        if (Camera.SeesOnlyCasters && (!renderer.CastShadows || material.RenderQueue > LastSolidQueue))
            return;
        if (Camera.Replacement is { } replacement)
            (material, shader) = (replacement, replacement.Shader!);

        foreach (var pass in shader.Passes)
        {
            _items.Add(new DrawItem
            {
                Source = mesh,
                FirstIndex = first,
                IndexCount = count,
                Material = material,
                Shader = shader,
                Pass = pass,
                Pose = pose,
                Renderer = renderer,
                Properties = renderer.OverridingProperties,
            });
            AddEntry(Rank(renderer.SortingLayer, renderer.SortingOrder), Distance(renderer));
        }
    }

    private int AddPose(in Matrix4x4 matrix, int firstBone, int layer)
    {
        _poses.Add(new Pose { Matrix = matrix, FirstBone = firstBone, Layer = layer });
        return _poses.Count - 1;
    }

    /// <summary>Writes three columns; the fourth of a pose is always 0, 0, 0, 1.</summary>
    private static void WriteMatrix(Span<Vector4> into, in Matrix4x4 m)
    {
        into[0] = new Vector4(m.M11, m.M21, m.M31, m.M41);
        into[1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
        into[2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
    }

    /// <summary>One pass over a run of triangles.</summary>
    private struct DrawItem
    {
        public object? Source;
        public int FirstIndex;
        public int IndexCount;
        public Material Material;
        public Shader Shader;
        public ShaderPass Pass;
        public int Pose;
        public Renderer? Renderer;
        public PropertyValues? Properties;

        /// <summary>Replaces the main texture.</summary>
        public Texture? Picture;

        public Rect? Clip;
        public MaskStep MaskStep;
        public int MaskDepth;

        /// <summary>Above 0, the number of an instanced draw, counted from 1.</summary>
        public int InstancedNumber;
    }

    private struct Pose
    {
        public Matrix4x4 Matrix;

        /// <summary>Start of the bones in the data; -1 = no bones.</summary>
        public int FirstBone;

        public int Layer;
    }
}
