using System.Numerics;

namespace Hearth;

/// <summary>Collects what each camera sees, sorts it once and draws it.</summary>
public sealed partial class RenderSystem
{
    private readonly List<Camera> _cameras = [];
    private readonly List<Light> _lights = [];
    private readonly RendererList _renderers = new();

    /// <summary>Enabled and active cameras, in the order in which they were enabled.</summary>
    public IReadOnlyList<Camera> Cameras => _cameras;

    public QualitySettings Quality { get; } = new();

    /// <summary>Default material of interface graphics.</summary>
    public Material InterfaceMaterial { get; } = new("Hearth/Interface");

    /// <summary>Whether <see cref="DrawInstanced"/> is supported; if not, callers do without it.</summary>
    public bool SupportsInstancedDrawing { get; set; } = true;

    /// <summary>Whether cameras can provide depth pictures.</summary>
    public bool SupportsDepthTextures { get; set; } = true;

    public IGraphicsDevice Device { get; private set; } = new NullGraphicsDevice();

    /// <summary>Draws the shapes of masks into the stencil.</summary>
    internal Material MaskMaterial { get; } = new("Hearth/Mask");

    /// <summary>The live virtual cameras, in the order in which they were activated.</summary>
    internal List<VirtualCamera> VirtualCameras { get; } = [];

    internal ShadowProjector? Shadow { get; set; }

    /// <summary>Direction of sunlight, else of any directional light; null without one.</summary>
    internal Vector3? SunDirection => (_lights.Find(light => light.IsSun) ?? _lights.Find(light => light.Kind == LightKind.Directional))?.Direction;

    internal RenderTexturePool TemporaryTextures { get; } = new();

    /// <summary>Whether the backs of triangles are drawn instead of their fronts, as a mirror's picture needs.</summary>
    public bool InvertsCulling { get; set; }

    internal Camera? MainCamera => _cameras.Find(camera => camera.SceneObject.Tag == "MainCamera");

    /// <summary>Does nothing: equal meshes are drawn together without it.</summary>
    public void CombineStatic(SceneObject root)
    {
    }

    /// <summary>Copies the last frame's picture.</summary>
    public Texture Capture()
    {
        var picture = new Texture(Application.Screen.Width, Application.Screen.Height);
        Device.Read(null, picture.Width, picture.Height, picture.Pixels);
        foreach (ref var pixel in picture.Pixels.AsSpan())
            pixel.A = 255;
        return picture;
    }

    /// <summary>Sets the device. Software drawing and very old chips start with the cheap shaders, until the game decides.</summary>
    internal void DrawWith(IGraphicsDevice device)
    {
        Device = device;
        if (device.Facts.MemoryMegabytes < 512)
            Quality.Level = 1;
    }

    internal void Add(Camera camera) => _cameras.Add(camera);

    internal void Remove(Camera camera) => _cameras.Remove(camera);

    internal void Add(Light light) => _lights.Add(light);

    internal void Remove(Light light) => _lights.Remove(light);

    internal void Add(Renderer renderer) => _renderers.Add(renderer);

    internal void NoteChange(Renderer renderer) => _renderers[renderer.Place].IsOld = true;

    /// <summary>Draws the lists of the last <see cref="Collect"/>.</summary>
    internal void Draw()
    {
        var screen = Application.Screen;
        Device.BeginFrame(screen.Width, screen.Height, Quality);
        foreach (var list in Lists)
            Device.Draw(list);
        Device.EndFrame();
    }
}
