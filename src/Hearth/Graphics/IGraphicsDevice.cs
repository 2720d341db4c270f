namespace Hearth;

/// <summary>Draws with OpenGL, or not at all; game code never sees the difference.</summary>
public interface IGraphicsDevice : IDisposable
{
}
