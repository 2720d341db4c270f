using Hearth;

namespace zr;

/// <summary>Turns joystick and keys into the movement of the local player. Not built yet.</summary>
[ScriptVisible]
public partial class GameInput : Singleton<GameInput>
{
    public bool UseJoyStick { get; set; }

    /// <summary>None before the head-up display has set it.</summary>
    public ui.UIJoystick? Joystick { get; set; }

    public void EnableInput(bool enable, bool is_ui)
    {
    }

    public void Update()
    {
    }
}
