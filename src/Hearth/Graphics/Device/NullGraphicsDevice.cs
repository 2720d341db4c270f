/*
 * Implements the device with empty methods and default facts, so callers can run their usual frame
 * steps without a graphics driver.
 */
namespace Hearth;

/// <summary>Draws nothing; everything except the pictures still works.</summary>
public sealed class NullGraphicsDevice : IGraphicsDevice
{
    public GraphicsFacts Facts { get; } = new();

    void IGraphicsDevice.BeginFrame(int width, int height, QualitySettings quality)
    {
    }

    void IGraphicsDevice.Prepare(Shader shader)
    {
    }

    void IGraphicsDevice.Draw(DrawList list)
    {
    }

    void IGraphicsDevice.EndFrame()
    {
    }

    /// <summary>
    /// Zeroes the whole array, so old contents are not taken for a picture.
    /// </summary>
    void IGraphicsDevice.Read(RenderTexture? source, int width, int height, Color32[] pixels) => Array.Clear(pixels);

    public void Dispose()
    {
    }
}
