using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Hearth;

/// <summary>Collects the names of device objects whose owners are gone, and deletes them in the next frame.</summary>
/// <remarks>Owners are collected on another thread, which must not talk to OpenGL.</remarks>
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

/// <summary>Decides which call of OpenGL deletes a handle.</summary>
internal enum GlObjectKind
{
    Texture,
    Buffer,
    VertexArray,
    Framebuffer,
    Renderbuffer,
}
