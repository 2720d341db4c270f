namespace Hearth;

/// <summary>Owns the clock, the scenes, the routines and the frame; everything else of the engine hangs on it.</summary>
/// <remarks>The static members are those of the current application, so that game code needs no reference to it.</remarks>
public sealed partial class Application : IDisposable
{
    private static Application? s_current;

    private readonly Clock _clock = new();
    private readonly MainThread _mainThread = new();
    private readonly SceneList _scenes = new();
    private readonly Screen _screen = new();
    private readonly Input _input = new();
    private readonly PhysicsWorld _physics = new();
    private readonly RandomSource _random = new();
    private readonly RenderSystem _rendering = new();
    private readonly UiSystem _ui = new();
    private readonly AnimationSystem _animations = new();
    private readonly AudioSystem _audio = new();

    public Application(ApplicationOptions? options = null) => s_current = this;

    /// <summary>The application of this process; creating another replaces it.</summary>
    public static Application Current => s_current ?? throw new InvalidOperationException("no application was created");

    public static Clock Clock => Current._clock;

    public static MainThread MainThread => Current._mainThread;

    public static SceneList Scenes => Current._scenes;

    public static Screen Screen => Current._screen;

    public static Input Input => Current._input;

    public static PhysicsWorld Physics => Current._physics;

    public static RandomSource Random => Current._random;

    public static RenderSystem Rendering => Current._rendering;

    internal static UiSystem UI => Current._ui;

    internal static AnimationSystem Animations => Current._animations;

    internal static AudioSystem Audio => Current._audio;

    /// <summary>Runs before each new application is made: game classes clear their static fields here.</summary>
    public static event Action? Resetting;

    public static event Action? LowMemory;

    /// <summary>Ends the program in the last step of this frame; the code after the call still runs.</summary>
    public static void Quit() => throw new NotImplementedException();

    /// <summary>Runs one whole frame.</summary>
    public void Step(float seconds) => throw new NotImplementedException();

    public void Dispose() => throw new NotImplementedException();

    internal static void RaiseLowMemory() => LowMemory?.Invoke();

    private static void RaiseResetting() => Resetting?.Invoke();
}
