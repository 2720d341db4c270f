/*
 * Holds a vertex array with its vertex and index buffers, and optional buffers for skin and light
 * coordinates. The Fill methods upload data and record in the vertex array where each attribute
 * lies, so that Bind alone is enough before drawing. They do not touch Version; the device's
 * CopyOf methods compare and set it. Attribute places and byte offsets must agree with the
 * shaders' inputs and the layout of the vertex structs.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Hearth;

/// <summary>Vertices and triangles on the device, for a mesh, a canvas or the shapes of one draw list.</summary>
internal sealed class GlGeometry : GlResource
{
    /// <summary>
    /// Remembers the attribute setup and the index buffer, but not which buffer was last bound for
    /// vertices.
    /// </summary>
    private readonly uint _array;
    private readonly uint _vertices;
    private readonly uint _indices;
    /// <summary>
    /// 0 if created without skin; it cannot be added later.
    /// </summary>
    private readonly uint _skin;

    /// <summary>Created only for the few meshes that need it.</summary>
    private uint _lightUv;

    public GlGeometry(GlDevice device, bool skinned = false) : base(device)
    {
        var gl = device.Gl;
        _array = gl.GenVertexArray();
        _vertices = gl.GenBuffer();
        _indices = gl.GenBuffer();
        _skin = skinned ? gl.GenBuffer() : 0;
    }

    /// <summary>Version of the content; -1 = empty.</summary>
    public int Version { get; set; } = -1;

    public bool IsSkinned => _skin != 0;

    /// <summary>
    /// Counts indices, not triangles: two triangles give 6.
    /// </summary>
    public int IndexCount { get; private set; }

    public void Bind() => Device.Gl.BindVertexArray(_array);

    /// <summary>
    /// Fill must come first: it leaves _vertices bound, and each attribute is tied to the buffer
    /// bound at that moment.
    /// </summary>
    public void FillMesh(ReadOnlySpan<MeshVertex> vertices, ReadOnlySpan<int> indices, BufferUsageARB usage)
    {
        var gl = Device.Gl;
        Fill(gl, vertices, indices, usage);
        var stride = (uint)Unsafe.SizeOf<MeshVertex>();
        Attribute(gl, 0, 3, VertexAttribPointerType.Float, stride, 0);
        Attribute(gl, 1, 3, VertexAttribPointerType.Float, stride, 12);
        Attribute(gl, 2, 2, VertexAttribPointerType.Float, stride, 24);
        // The position, the next three floats and the two after them take 12 + 12 + 8 = 32 bytes;
        // the two groups of four bytes end the described part at 40.
        Attribute(gl, 3, 4, VertexAttribPointerType.UnsignedByte, stride, 32);
        Attribute(gl, 4, 4, VertexAttribPointerType.UnsignedByte, stride, 36);
    }

    /// <summary>
    /// Only for geometry created with skinned set, since _skin is 0 otherwise. Call it after
    /// binding is free to change, as it leaves this vertex array bound.
    /// </summary>
    public unsafe void FillSkin(ReadOnlySpan<SkinVertex> skin)
    {
        var gl = Device.Gl;
        gl.BindVertexArray(_array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _skin);
        gl.BufferData(BufferTargetARB.ArrayBuffer, skin, BufferUsageARB.StaticDraw);
        var stride = (uint)Unsafe.SizeOf<SkinVertex>();
        gl.EnableVertexAttribArray(5);
        gl.VertexAttribIPointer(5, 4, VertexAttribIType.UnsignedShort, stride, (void*)0);
        Attribute(gl, 6, 4, VertexAttribPointerType.Float, stride, 8);
    }

    public void FillLightUv(ReadOnlySpan<Vector2> places)
    {
        var gl = Device.Gl;
        if (_lightUv == 0)
            _lightUv = gl.GenBuffer();
        gl.BindVertexArray(_array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _lightUv);
        gl.BufferData(BufferTargetARB.ArrayBuffer, places, BufferUsageARB.StaticDraw);
        // Stride 0 means tightly packed, here 8 bytes from one pair to the next.
        Attribute(gl, 7, 2, VertexAttribPointerType.Float, 0, 0);
    }

    /// <summary>
    /// Uses the same attribute places as meshes for other contents: place 2 has four floats here
    /// and two in FillMesh, and place 7 has four here and two in FillLightUv.
    /// </summary>
    public void FillCanvas(ReadOnlySpan<UiVertex> vertices, ReadOnlySpan<int> indices)
    {
        var gl = Device.Gl;
        Fill(gl, vertices, indices, BufferUsageARB.DynamicDraw);
        var stride = (uint)Unsafe.SizeOf<UiVertex>();
        Attribute(gl, 0, 3, VertexAttribPointerType.Float, stride, 0);
        Attribute(gl, 3, 4, VertexAttribPointerType.UnsignedByte, stride, 12);
        Attribute(gl, 2, 4, VertexAttribPointerType.Float, stride, 16);
        Attribute(gl, 7, 4, VertexAttribPointerType.Float, stride, 32);
    }

    /// <summary>
    /// May run on the finalizer thread, so it only queues names. Optional buffers that were never
    /// made have name 0 and are left out.
    /// </summary>
    protected override void Release()
    {
        Device.Trash.Add(GlObjectKind.VertexArray, _array);
        Device.Trash.Add(GlObjectKind.Buffer, _vertices);
        Device.Trash.Add(GlObjectKind.Buffer, _indices);
        if (_skin != 0)
            Device.Trash.Add(GlObjectKind.Buffer, _skin);
        if (_lightUv != 0)
            Device.Trash.Add(GlObjectKind.Buffer, _lightUv);
    }

    private void Fill<T>(GL gl, ReadOnlySpan<T> vertices, ReadOnlySpan<int> indices, BufferUsageARB usage)
        where T : unmanaged
    {
        IndexCount = indices.Length;
        // The vertex array has to be bound before the index buffer, because it records that
        // binding; otherwise the indices would land in whichever array was bound before.
        gl.BindVertexArray(_array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        gl.BufferData(BufferTargetARB.ArrayBuffer, vertices, usage);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indices);
        gl.BufferData(BufferTargetARB.ElementArrayBuffer, indices, usage);
    }

    /// <summary>Describes one vertex attribute; shaders read bytes as 0 to 1.</summary>
    private static unsafe void Attribute(
        GL gl, uint place, int count, VertexAttribPointerType type, uint stride, int offset)
    {
        gl.EnableVertexAttribArray(place);
        // Only bytes are normalized, so 255 arrives as 1 and 51 as 0.2, while floats pass
        // unchanged.
        gl.VertexAttribPointer(place, count, type, type == VertexAttribPointerType.UnsignedByte, stride, (void*)offset);
    }
}
