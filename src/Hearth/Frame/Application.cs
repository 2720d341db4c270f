/*
 * Creates the parts of the engine, links them and lets static members reach them through one
 * current instance. The constructor disposes the predecessor, has game classes clear their static
 * fields, builds what depends on the clock, the options and the folders, and only then becomes
 * current. Step drives the parts frame by frame; Dispose destroys the remaining objects and gives
 * back the synchronisation context. Construct it on the thread that will run the frames, because
 * MainThread records the thread that creates it.
 */
namespace Hearth;

/// <summary>Owns the clock, the scenes, the routines, the frame and most other state of the engine.</summary>
/// <remarks>Static members access the current application, so game code needs no reference to it.</remarks>
public sealed partial class Application : IDisposable
{
    /// <summary>
    /// Dispose leaves this set, so static members reach the disposed application until the next
    /// constructor replaces it.
    /// </summary>
    private static Application? _current;

    private readonly Clock _clock = new();
    private readonly MainThread _mainThread = new();
    private readonly FrameCallbacks _callbacks = new();
    private readonly RoutineRunner _routines;
    private readonly TimedCalls _calls;
    private readonly DelayedDestroys _destroys;
    private readonly SceneList _scenes = new();
    private readonly Screen _screen = new();
    private readonly Input _input = new();
    private readonly PhysicsWorld _physics = new();
    private readonly Navigation _navigation = new();
    private readonly RandomSource _random = new();
    private readonly RenderSystem _rendering = new();
    private readonly UiSystem _ui = new();
    private readonly AnimationSystem _animations = new();
    private readonly AudioSystem _audio = new();
    private readonly SynchronizationContext? _outerContext = SynchronizationContext.Current;
    private bool _isDisposed;

    public Application(ApplicationOptions? options = null)
    {
        // The predecessor is still current here, so callbacks of the objects it destroys can use
        // the static members.
        _current?.Dispose();
        LowMemory = null;
        Resetting?.Invoke();
        options ??= new ApplicationOptions();
        _routines = new RoutineRunner(_clock);
        _calls = new TimedCalls(_clock);
        _destroys = new DelayedDestroys(_clock);
        var size = (options.Width, options.Height);
        _screen.FollowWindow(size, size);
        if (options.Graphics is not null)
        {
            _rendering.DrawWith(options.Graphics);
            _device.Graphics = options.Graphics.Facts;
        }
        if (options.Audio is not null)
            _audio.Start(options.Audio);
        _folders = new Folders(options.ProgramFolder, options.StorageFolder);
        _preferences = new Preferences(_folders.Persistent + "/preferences.json");
        // Ended follows the quit callbacks and the destruction of all objects, so preferences that
        // those callbacks change are saved too.
        Ended += _preferences.Save;
        _assets = new AssetLibrary(_mainThread, _folders);
        _scenes.Source = _assets.FindScene;
        _current = this;
        // From here on, an await on this thread posts its continuation to the queue that Step
        // empties near the start of each frame.
        SynchronizationContext.SetSynchronizationContext(_mainThread);
    }

    /// <summary>The process's only application; creating another replaces it.</summary>
    public static Application Current => _current ?? throw new InvalidOperationException("no application was created");

    /// <summary>True on every thread while there is no application.</summary>
    internal static bool IsMainThread => _current?._mainThread.IsCurrent ?? true;

    public static Clock Clock => Current._clock;

    public static MainThread MainThread => Current._mainThread;

    public static SceneList Scenes => Current._scenes;

    public static Screen Screen => Current._screen;

    public static Input Input => Current._input;

    public static PhysicsWorld Physics => Current._physics;

    public static Navigation Navigation => Current._navigation;

    public static RandomSource Random => Current._random;

    public static RenderSystem Rendering => Current._rendering;

    internal static FrameCallbacks Callbacks => Current._callbacks;

    internal static RoutineRunner Routines => Current._routines;

    internal static TimedCalls Calls => Current._calls;

    internal static DelayedDestroys Destroys => Current._destroys;

    internal static UiSystem UI => Current._ui;

    internal static AnimationSystem Animations => Current._animations;

    internal static AudioSystem Audio => Current._audio;

    /// <summary>Raised before each new application is created: game classes clear their static fields here.</summary>
    public static event Action? Resetting;

    /// <summary>Destroys all remaining objects. If not called, the next application does it.</summary>
    public void Dispose()
    {
        if (_isDisposed)
            return;
        _isDisposed = true;
        // Must come before the objects are destroyed: a routine stopped by that would otherwise
        // wake its followers, and game code would run on in a half-destroyed scene.
        _routines.Close();
        _scenes.DestroyEverything();
        _audio.Dispose();
        // A context that other code has installed since, or that belongs to another thread, is
        // left in place.
        if (SynchronizationContext.Current == _mainThread)
            SynchronizationContext.SetSynchronizationContext(_outerContext);
    }
}
