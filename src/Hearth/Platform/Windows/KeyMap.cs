/*
 * Gives the window's key events the engine's key codes, with left and right modifiers merged and
 * the keypad's Enter treated as Return.
 */
using SDL;

namespace Hearth;

/// <summary>Converts the window system's keys to the engine's; ASCII characters have the same numbers in both.</summary>
internal static class KeyMap
{
    /// <summary>
    /// F1 to F12 keep their distance from F1, so SDLK_F3 gives KeyCode.F1 + 2. Other codes from 1
    /// to 127 are cast unchanged, and the rest give None.
    /// </summary>
    public static KeyCode Find(SDL_Keycode key) => key switch
    {
        SDL_Keycode.SDLK_UP => KeyCode.Up,
        SDL_Keycode.SDLK_DOWN => KeyCode.Down,
        SDL_Keycode.SDLK_RIGHT => KeyCode.Right,
        SDL_Keycode.SDLK_LEFT => KeyCode.Left,
        SDL_Keycode.SDLK_HOME => KeyCode.Home,
        SDL_Keycode.SDLK_END => KeyCode.End,
        SDL_Keycode.SDLK_KP_ENTER => KeyCode.Return,
        SDL_Keycode.SDLK_LSHIFT or SDL_Keycode.SDLK_RSHIFT => KeyCode.Shift,
        SDL_Keycode.SDLK_LCTRL or SDL_Keycode.SDLK_RCTRL => KeyCode.Control,
        SDL_Keycode.SDLK_LALT or SDL_Keycode.SDLK_RALT => KeyCode.Alt,
        >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12 => KeyCode.F1 + (int)(key - SDL_Keycode.SDLK_F1),
        > 0 and < (SDL_Keycode)128 => (KeyCode)key,
        _ => KeyCode.None,
    };
}
