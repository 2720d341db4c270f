using SDL;
using static SDL.SDL3;

namespace Hearth;

/// <summary>State of a window on its desktop.</summary>
public enum WindowState
{
    Hidden,

    /// <summary>Visible, in whichever size it had.</summary>
    Shown,
    Normal,
    Minimized,
    Maximized,
}

/// <summary>Places the window on the desktop. Positions and sizes are in the desktop's units, from its upper left.</summary>
public sealed unsafe partial class Window
{
    /// <summary>The program's window; null if it has none.</summary>
    public static Window? Current { get; private set; }

    /// <summary>The window's id, never 0. On Windows it is the handle that other programs send messages to.</summary>
    public nint Id =>
        SDL_GetPointerProperty(SDL_GetWindowProperties(_window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, (nint)SDL_GetWindowID(_window));

    public (int Width, int Height) Size
    {
        get
        {
            int width, height;
            SDL_GetWindowSize(_window, &width, &height);
            return (width, height);
        }
    }

    public (int Width, int Height) DisplaySize
    {
        get
        {
            SDL_Rect area;
            return SDL_GetDisplayBounds(SDL_GetDisplayForWindow(_window), &area) ? (area.w, area.h) : default;
        }
    }

    /// <summary>Size of the display without the desktop's bars.</summary>
    public (int Width, int Height) UsableDisplaySize
    {
        get
        {
            SDL_Rect area;
            return SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(_window), &area) ? (area.w, area.h) : default;
        }
    }

    public int TitleHeight
    {
        get
        {
            int top;
            return SDL_GetWindowBordersSize(_window, &top, null, null, null) ? top : 0;
        }
    }

    /// <summary>Size of the largest window that can be seen as a whole; null if the desktop does not tell.</summary>
    public (int Width, int Height)? Room =>
        UsableDisplaySize is { Width: > 0, Height: > 0 } free ? (free.Width, free.Height - TitleHeight) : null;

    /// <summary>Asks for attention until the window has the focus, or stops asking.</summary>
    public void Flash(bool isOn) => SDL_FlashWindow(_window, isOn ? SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED : SDL_FlashOperation.SDL_FLASH_CANCEL);

    public void MoveTo(int x, int y) => SDL_SetWindowPosition(_window, x, y);

    /// <returns>False if the desktop does not support it.</returns>
    public bool Show(WindowState state) => state switch
    {
        WindowState.Hidden => SDL_HideWindow(_window),
        WindowState.Normal => SDL_ShowWindow(_window) && SDL_RestoreWindow(_window),
        WindowState.Minimized => SDL_ShowWindow(_window) && SDL_MinimizeWindow(_window),
        WindowState.Maximized => SDL_ShowWindow(_window) && SDL_MaximizeWindow(_window),
        _ => SDL_ShowWindow(_window),
    };
}
