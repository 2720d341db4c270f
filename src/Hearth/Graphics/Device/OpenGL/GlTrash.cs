using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Hearth;

/// <summary>Collects the names of device objects whose owners are gone, and deletes them in the next frame.</summary>
/// <remarks>The garbage collector runs on another thread, which must not call OpenGL.</remarks>
internal sealed class GlTrash
{
    private readonly ConcurrentQueue<(GlObjectKind Kind, uint Name)> _waiting = [];

    public void Add(GlObjectKind kind, uint name) => _waiting.Enqueue((kind, name));

    public void Empty(GL gl)
    {
        while (_waiting.TryDequeue(out var item))
        {
            switch (item.Kind)
            {
                case GlObjectKind.Texture: gl.DeleteTexture(item.Name); break;
                case GlObjectKind.Buffer: gl.DeleteBuffer(item.Name); break;
                case GlObjectKind.VertexArray: gl.DeleteVertexArray(item.Name); break;
                case GlObjectKind.Framebuffer: gl.DeleteFramebuffer(item.Name); break;
                case GlObjectKind.Renderbuffer: gl.DeleteRenderbuffer(item.Name); break;
            }
        }
    }
}

/// <summary>Kind of device object, which decides how it is deleted.</summary>
internal enum GlObjectKind
{
    Texture,
    Buffer,
    VertexArray,
    Framebuffer,
    Renderbuffer,
}
