using System.Numerics;
using Hearth;

namespace zr;

[ScriptVisible]
public partial class GameInput : Singleton<GameInput>
{
    public bool UseJoyStick => Joystick != null;
    public ui.UIJoystick? Joystick { get; set; }
    public Vector2 Position { get; private set; }
    public bool IsInput => Position != Vector2.Zero;
    public bool IsFingerDown => false;
    public bool GetEnableInput() => true;
    public bool IsFocusOnInputText() => false;
    public void EnableInput(bool b, bool set_ui) { }
    public void Reset() { }
    public void Update() { }
}
