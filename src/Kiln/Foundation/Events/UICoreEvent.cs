namespace ClientEventType.wui;

/// <summary>Events on the window system's own bus.</summary>
public enum UICoreEvent : byte
{
    UILOADDONE = 0,
    WINDOW_SHOW = 1,
    WINDOW_HIDE = 2,
    WINDOW_DESTROY = 3,
    KEYBOARD_CHANGE = 4,
    LEVEL_CHANGE = 5,
}
