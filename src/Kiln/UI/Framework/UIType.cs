using Hearth;

namespace zr.ui.wui;

/// <summary>The layers of windows, with the numbers of the window table.</summary>
[ScriptVisible]
public enum UIType
{
    Normal = 0,
    Hud = 1,
    Loading = 2,
    Pop = 3,
}

/// <summary>What a window does to the world while it is open.</summary>
[ScriptVisible]
public enum UIOpenType
{
    NONE = 0,

    /// <summary>The window covers the world, so the world's camera is off.</summary>
    CLOSE_MAIN_CAMERA = 1,
}

/// <summary>The loading state of a window's template.</summary>
[ScriptVisible]
public enum WinowState
{
    ResNoLoad = 0,
    ResLoading = 1,
    ResLoadDone = 2,
}

/// <summary>Points of a rectangle.</summary>
[ScriptVisible]
public enum Pivot
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
}
