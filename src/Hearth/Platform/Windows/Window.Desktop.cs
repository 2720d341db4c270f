using SDL;
using static SDL.SDL3;

namespace Hearth;

/// <summary>How a window stands on its desktop.</summary>
public enum WindowState
{
    Hidden,

    /// <summary>Seen, in whichever size it had.</summary>
    Shown,
    Normal,
    Minimized,
    Maximized,
}

/// <summary>The window among others. Places and sizes are in the desktop's units, from its upper left.</summary>
public sealed unsafe partial class Window
{
    /// <summary>None in a program without a window.</summary>
    public static Window? Current { get; private set; }

    /// <summary>Never 0. Where other programs can send messages to a window, it is what they know it by.</summary>
    public nint Id =>
        SDL_GetPointerProperty(SDL_GetWindowProperties(_window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, (nint)SDL_GetWindowID(_window));

    public (int Width, int Height) DisplaySize
    {
        get
        {
            SDL_Rect area;
            return SDL_GetDisplayBounds(SDL_GetDisplayForWindow(_window), &area) ? (area.w, area.h) : default;
        }
    }

    /// <summary>The display without what the desktop keeps for its bars.</summary>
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

    /// <summary>Asks for attention until the window is in front, or stops that.</summary>
    public void Flash(bool isOn) => SDL_FlashWindow(_window, isOn ? SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED : SDL_FlashOperation.SDL_FLASH_CANCEL);

    public void MoveTo(int x, int y) => SDL_SetWindowPosition(_window, x, y);

    /// <returns>False when the desktop cannot do that.</returns>
    public bool Show(WindowState state) => state switch
    {
        WindowState.Hidden => SDL_HideWindow(_window),
        WindowState.Normal => SDL_ShowWindow(_window) && SDL_RestoreWindow(_window),
        WindowState.Minimized => SDL_ShowWindow(_window) && SDL_MinimizeWindow(_window),
        WindowState.Maximized => SDL_ShowWindow(_window) && SDL_MaximizeWindow(_window),
        _ => SDL_ShowWindow(_window),
    };
}
