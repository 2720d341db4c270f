using Hearth;

namespace zr.ui.wui;

/// <summary>Layers of windows, by which they lie over each other; the numbers are those of the window table.</summary>
[ScriptVisible]
public enum UIType
{
    Normal = 0,
    Hud = 1,
    Loading = 2,
    Pop = 3,
}

/// <summary>What happens to the world while a window is open.</summary>
[ScriptVisible]
public enum UIOpenType
{
    NONE = 0,

    /// <summary>The window covers the world, so its camera rests.</summary>
    CLOSE_MAIN_CAMERA = 1,
}

/// <summary>How far the template of a window is.</summary>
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
