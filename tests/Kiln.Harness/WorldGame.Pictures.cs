using Hearth;

namespace Kiln.Harness;

public sealed partial class WorldGame
{
    private Window? _window;
    private SparingDevice? _device;

    /// <summary>Saves a picture of the game as it is now. Returns its path, or null if the options name no folder for pictures.</summary>
    /// <remarks>No time passes, so a test runs the same with and without pictures.</remarks>
    public string? Shot(string name)
    {
        if (_device == null || _options.PictureFolder is not { Length: > 0 } folder)
            return null;

        _device.IsOn = true;
        Application.Rendering.Collect();
        Application.Rendering.Draw();
        _device.IsOn = _options.DrawsEveryFrame;

        var file = Path.Join(Directory.CreateDirectory(folder).FullName, name + ".png");
        File.WriteAllBytes(file, Application.Rendering.Capture().EncodePng());
        return file;
    }

    /// <summary>Opens a window that is never shown, on the screen that the variable DISPLAY names, or without one.</summary>
    private SparingDevice? OpenScreen()
    {
        if (string.IsNullOrEmpty(_options.PictureFolder) && !_options.DrawsEveryFrame)
            return null;
        _window = new Window("Kiln", _options.Size.Width, _options.Size.Height, hidden: true);
        return _device = new SparingDevice(_window.Graphics) { IsOn = _options.DrawsEveryFrame };
    }

    /// <summary>Draws only while it is on, since drawing unseen frames in software would take long.</summary>
    private sealed class SparingDevice(IGraphicsDevice real) : IGraphicsDevice
    {
        public bool IsOn { get; set; }

        public GraphicsFacts Facts => real.Facts;

        private IGraphicsDevice? Drawing => IsOn ? real : null;

        void IGraphicsDevice.BeginFrame(int width, int height, QualitySettings quality) => Drawing?.BeginFrame(width, height, quality);

        void IGraphicsDevice.Prepare(Shader shader) => Drawing?.Prepare(shader);

        void IGraphicsDevice.Draw(DrawList list) => Drawing?.Draw(list);

        void IGraphicsDevice.EndFrame() => Drawing?.EndFrame();

        void IGraphicsDevice.Read(RenderTexture? source, int width, int height, Color32[] pixels) => real.Read(source, width, height, pixels);

        /// <summary>The window owns the real device.</summary>
        public void Dispose()
        {
        }
    }
}
