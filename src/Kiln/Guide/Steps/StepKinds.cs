namespace Guide;

/// <summary>How a guide shows one of its steps.</summary>
public enum EDisplayType
{
    /// <summary>An arrow with a text.</summary>
    Arrow = 1,
    Picture = 2,

    /// <summary>An arrow, and the guide's figure with a text beside it.</summary>
    Model = 3,

    /// <summary>Only the figure and its text.</summary>
    Text = 4,

    /// <summary>Figure and text; all but the target's rectangle is dimmed.</summary>
    Region = 5,
    JoyEffect = 6,
    FINGER = 7,
}

/// <summary>Where the arrow points; it stands on the opposite side of its target.</summary>
public enum EGuideIconDir
{
    Top = 1,
    Right = 2,
    Bottom = 3,
    Left = 4,
}

/// <summary>What the player does to finish a guide's step.</summary>
public enum ETriggerType
{
    CLICK_WIDGET = 101,
    CLICK_MASK = 102,
    CLICK_IN_BAG = 103,
    CLICK_SYS_BTN = 104,
    USE_JOYSTICK = 105,
}

/// <summary>What must be visible for a guide's step to show.</summary>
public enum ECondtionType
{
    WIDGET_IS_SHOW = 1,
    SYSBTN_IS_SHOW = 2,
}
