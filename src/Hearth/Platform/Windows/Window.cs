using SDL;
using static SDL.SDL3;

namespace Hearth;

/// <summary>Thrown if there is no screen, or its driver lacks the needed OpenGL version. The message is for the player.</summary>
public sealed class NoWindowException(string message) : Exception(message);

/// <summary>The program's window with its OpenGL device.</summary>
public sealed unsafe partial class Window : IGlWindow, IDisposable
{
    /// <summary>Height of a high title bar on a display at 100 %. The real height is unknown until the window exists.</summary>
    private const int TitleBar = 40;

    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _context;

    /// <param name="hidden">Whether the window stays invisible, for programs that only take pictures.</param>
    /// <param name="scales">Whether the size is meant for a display at 100 %, and grows with the display's scale.</param>
    public Window(string title, int width, int height, bool hidden = false, bool scales = false)
    {
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        if (HasOnlyX11())
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11");
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO) && !(hidden && InitWithoutScreen()))
            throw new NoWindowException($"No screen was found to open a window on ({SDL_GetError()}).");
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, (int)SDL_GLContextFlag.SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        var flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
            | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        if (scales)
            (width, height) = Scale(width, height);
        _window = SDL_CreateWindow(title, width, height, hidden ? flags | SDL_WindowFlags.SDL_WINDOW_HIDDEN : flags);
        _context = _window is null ? null : SDL_GL_CreateContext(_window);
        if (_context is null)
            throw new NoWindowException($"The graphics driver offers no OpenGL 3.3 ({SDL_GetError()}).");
        // No vertical sync: the game's frame rate seldom matches the screen's, and on some desktops a hidden window
        // would wait for seconds, which would lose the connection.
        SDL_GL_SetSwapInterval(0);
        SDL_DisableScreenSaver();
        Graphics = new GlDevice(this);
        Current = this;
    }

    public IGraphicsDevice Graphics { get; }

    /// <summary>Size in physical pixels.</summary>
    public (int Width, int Height) PixelSize
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(_window, &width, &height);
            return (width, height);
        }
    }

    nint IGlWindow.FindFunction(string name) => SDL_GL_GetProcAddress(name);

    void IGlWindow.Present() => SDL_GL_SwapWindow(_window);

    /// <summary>Whether only X11 is available. Wayland is then not tried first, since its library would print an error.</summary>
    private static bool HasOnlyX11() => OperatingSystem.IsLinux() && IsSet("DISPLAY") && !IsSet("WAYLAND_DISPLAY") && !IsSet("XDG_RUNTIME_DIR");

    /// <summary>Scales a size for the display, as far as the desktop's free area has room for it and its title bar.</summary>
    private static (int Width, int Height) Scale(int width, int height)
    {
        var display = SDL_GetPrimaryDisplay();
        SDL_Rect free;
        var scale = SDL_GetDisplayContentScale(display);
        if (SDL_GetDisplayUsableBounds(display, &free))
            scale = Math.Min(scale, Math.Min((float)free.w / width, (float)free.h / (height + TitleBar)));
        return scale > 0 ? ((int)(width * scale), (int)(height * scale)) : (width, height);
    }

    private static bool IsSet(string variable) => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(variable));

    /// <summary>Starts the video system without a screen, since pictures can be taken even on machines that have none.</summary>
    private static bool InitWithoutScreen()
    {
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        return SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    public void Dispose()
    {
        if (Current == this)
            Current = null;
        Graphics.Dispose();
        SDL_GL_DestroyContext(_context);
        SDL_DestroyWindow(_window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }
}
