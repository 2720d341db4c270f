namespace Hearth;

/// <summary>What the engine draws with: OpenGL, or a device that draws nothing.</summary>
public interface IGraphicsDevice : IDisposable
{
    GraphicsFacts Facts { get; }

    /// <summary>Resizes the drawing surface and clears it to black.</summary>
    internal void BeginFrame(int width, int height, QualitySettings quality);

    /// <summary>Compiles a shader before its first use.</summary>
    internal void Prepare(Shader shader);

    /// <summary>Draws what one camera sees on the surface or into the camera's texture.</summary>
    internal void Draw(DrawList list);

    /// <summary>Shows the surface in the window, if there is one.</summary>
    internal void EndFrame();

    /// <summary>Copies the lower left part of a texture, or of the surface; rows from the bottom.</summary>
    internal void Read(RenderTexture? source, int width, int height, Color32[] pixels);
}
