using Hearth;

namespace zr.ui;

/// <summary>The stick on the screen that walks the player.</summary>
[ScriptVisible]
public partial class UIJoystick : Behaviour
{
    /// <summary>-1 while no finger is on it.</summary>
    public int GetCurUsingJoyStickFingerId() => -1;
}
