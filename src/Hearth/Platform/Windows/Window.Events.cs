/*
 * Exchanges state between SDL and the application once per frame, since Run calls HandleEvents
 * before each step. Events drained from SDL's queue go to the application's input or tell it about
 * focus, pause and quitting. The Follow methods compare both sides and act on a difference: the
 * window obeys for text input, full screen and a wanted size, while the screen obeys for the
 * actual size. Positions are converted on the way, because SDL counts y downwards and the engine
 * upwards.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Hearth;

/// <summary>Forwards the window's events to the application, and the application's wishes to the window.</summary>
public sealed unsafe partial class Window
{
    /// <summary>
    /// Finger ids by touch number, where the default id marks a free place. Places are reused but
    /// not removed, so a finger keeps its number when others lift.
    /// </summary>
    private readonly List<SDL_FingerID> _fingers = [];
    /// <summary>
    /// The area last handed to SDL, so that text input starts or stops just when the wish changes.
    /// </summary>
    private Rect? _textArea;
    private bool _fullScreen;

    private void HandleEvents(Application application)
    {
        // Comes before the events, so that an input field also gets the letters typed since it got the focus.
        FollowTextArea();
        SDL_Event item;
        while (SDL_PollEvent(&item))
            Handle(application, item);
        // Both wishes come before FollowSize, so that the screen takes over whatever size the
        // window reports after them.
        FollowFullScreen();
        FollowWantedSize();
        FollowSize();
    }

    private void Handle(Application application, in SDL_Event item)
    {
        var input = Application.Input;
        switch (item.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT: Application.Quit(); break;
            case SDL_EventType.SDL_EVENT_LOW_MEMORY: application.TellLowMemory(); break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: application.TellFocus(true); break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                input.InjectFocusLost();
                application.TellFocus(false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED: application.TellPause(true); break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED: application.TellPause(false); break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN: input.InjectKey(KeyMap.Find(item.key.key), true); break;
            case SDL_EventType.SDL_EVENT_KEY_UP: input.InjectKey(KeyMap.Find(item.key.key), false); break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT: input.InjectText(Text(item.text.text)); break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING: input.InjectComposition(Text(item.edit.text)); break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL: input.InjectWheel(item.wheel.y); break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION: input.InjectPointer(InDrawing(item.motion.x, item.motion.y)); break;
            // One case serves press and release, as item.button.down tells them apart. Buttons
            // other than the left are ignored.
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                if (item.button.Button == SDLButton.SDL_BUTTON_LEFT)
                    input.InjectPointer(InDrawing(item.button.x, item.button.y), item.button.down);
                break;
            // The constructor turns off SDL's mouse events for touches, so a finger does not also
            // arrive as a pointer.
            case SDL_EventType.SDL_EVENT_FINGER_DOWN: HandleFinger(item.tfinger, TouchPhase.Began); break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION: HandleFinger(item.tfinger, TouchPhase.Moved); break;
            case SDL_EventType.SDL_EVENT_FINGER_UP: HandleFinger(item.tfinger, TouchPhase.Ended); break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED: HandleFinger(item.tfinger, TouchPhase.Cancelled); break;
        }
    }

    /// <summary>Gives each finger the lowest free number, since the game counts fingers from 0.</summary>
    private void HandleFinger(in SDL_TouchFingerEvent finger, TouchPhase phase)
    {
        var index = _fingers.IndexOf(finger.fingerID);
        if (index < 0)
        {
            // The list grows only if no place is free. With fingers A and B at 0 and 1, lifting A
            // frees 0; the next finger gets 0 while B stays 1.
            if (!_fingers.Contains(default))
                _fingers.Add(default);
            index = _fingers.IndexOf(default);
            _fingers[index] = finger.fingerID;
        }
        var screen = Application.Screen;
        // SDL gives finger positions as fractions of the window, so no window size is needed: y
        // 0.25 on a screen 800 high becomes 600.
        var place = new Vector2(finger.x * screen.Width, (1 - finger.y) * screen.Height);
        Application.Input.InjectTouch(index, phase, place);
        if (phase is TouchPhase.Ended or TouchPhase.Cancelled)
            _fingers[index] = default;
    }

    /// <summary>Converts window units, with y downwards, to drawing pixels, with y upwards.</summary>
    private Vector2 InDrawing(float x, float y)
    {
        // In a window of 800 x 600 with a screen of 1600 x 1200, the point (200, 150) becomes
        // (400, 900). Math.Max prevents a division by zero if the window has no size.
        var (width, height) = Size;
        var screen = Application.Screen;
        return new Vector2(x / Math.Max(width, 1) * screen.Width, (1 - y / Math.Max(height, 1)) * screen.Height);
    }

    /// <summary>Follows the window's size. A minimised window may have none, and then keeps the last one.</summary>
    private void FollowSize()
    {
        var (size, pixels, screen) = (Size, PixelSize, Application.Screen);
        if ((size != screen.WindowSize || pixels != screen.Native) && pixels is { Width: > 0, Height: > 0 })
            screen.FollowWindow(size, pixels);
    }

    private void FollowTextArea()
    {
        var area = Application.Input.TextArea;
        if (area == _textArea)
            return;
        _textArea = area;
        if (area is not { } place)
        {
            SDL_StopTextInput(_window);
            return;
        }
        var (width, height) = Size;
        // Window units per drawing pixel, the reverse of InDrawing. With a height of 600 for 1200
        // pixels, a YMax of 200 puts the upper edge at 600 - 100 = 500.
        var (x, y) = (width / (float)Application.Screen.Width, height / (float)Application.Screen.Height);
        var rect = new SDL_Rect
        {
            x = (int)(place.X * x),
            y = (int)(height - place.YMax * y),
            w = (int)(place.Width * x),
            h = (int)(place.Height * y),
        };
        SDL_SetTextInputArea(_window, &rect, 0);
        SDL_StartTextInput(_window);
    }

    private void FollowFullScreen()
    {
        if (Application.Screen.FullScreen == _fullScreen)
            return;
        _fullScreen = Application.Screen.FullScreen;
        SDL_SetWindowFullscreen(_window, _fullScreen);
    }

    private void FollowWantedSize()
    {
        if (Application.Screen.WantedWindow is not { } size)
            return;
        // A wish counts once; if it stayed set, each frame would undo the user's own resizing.
        Application.Screen.WantedWindow = null;
        SDL_SetWindowSize(_window, size.Width, size.Height);
        // Passes the wanted size on, since SDL may apply it later and Size could still give the
        // old one.
        MoveIntoView(size.Width, size.Height);
    }

    /// <summary>Moves the window to the nearest place where all of it can be seen, once it has this size.</summary>
    private void MoveIntoView(int width, int height)
    {
        SDL_Rect free;
        int x, y;
        if (!SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(_window), &free) || !SDL_GetWindowPosition(_window, &x, &y))
            return;
        // SDL positions the window without its borders, so the title bar needs room above.
        var top = free.y + TitleHeight;
        // With a free width of 1920, a window 800 wide at x 1500 moves to 1120. Math.Max is
        // applied last, so a window too large for the area keeps its upper left corner in view.
        MoveTo(Math.Max(free.x, Math.Min(x, free.x + free.w - width)), Math.Max(top, Math.Min(y, free.y + free.h - height)));
    }

    private static string Text(byte* text) => Marshal.PtrToStringUTF8((nint)text) ?? "";
}
