using System.Numerics;
using Hearth;
using zr.ui;
using zr.ui.wui;

namespace zr;

/// <summary>Turns joystick and keys into the player's walking direction, and holds the switch for all input.</summary>
[ScriptVisible]
public partial class GameInput : Singleton<GameInput>
{
    private readonly HandScaleDistinguish _pinch = new();
    private UIJoystick? _joystick;
    private bool _isEnabled = true;
    private bool _swapsAxes;
    private bool _flipsX;
    private bool _flipsY;

    public GameInput() => ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_START_SWITCHSCENE, _ => ResetTurn());

    /// <summary>Set by the main display's script; null once the joystick is destroyed.</summary>
    public UIJoystick? Joystick
    {
        get => _joystick.IsAlive() ? _joystick : null;
        set => _joystick = value;
    }

    public bool UseJoyStick => Joystick != null;

    /// <summary>The scripts' own switch: while false, there is never a direction.</summary>
    public bool AcceptInput { get; set; } = true;

    /// <summary>The walking direction with both signs flipped: x below 0 is the camera's right, y below 0 its forward.</summary>
    public Vector2 Position { get; private set; }

    public bool IsInput => Position != Vector2.Zero;

    /// <summary>A finger is down that does not control the joystick.</summary>
    public bool IsFingerDown => Joystick?.IsFingerDown ?? Application.Input.PointerIsHeld;

    /// <inheritdoc cref="HandScaleDistinguish.Scale"/>
    public float HandScale => _pinch.Scale;

    /// <summary>True even with a mouse, whose left button counts as a finger.</summary>
    internal static bool IsTouchDevice => Application.Device.HasTouches;

    /// <summary>Calls are not counted: the last one wins.</summary>
    /// <param name="set_ui">Also switches input for the windows.</param>
    public void EnableInput(bool b, bool set_ui)
    {
        _isEnabled = RockCommandSystem.Instance.Enable = b;
        if (set_ui && UIManager.Instance.MainCtrl?.EventSystemCom is { } events && events.IsAlive())
            events.Enabled = b;
    }

    public bool GetEnableInput() => _isEnabled;

    public void ResetInputRef()
    {
        EnableInput(true, false);
        GameDebug.LogWarning($"EnableInput ref: {GetInputRef()}");
    }

    /// <summary>Always 0, since calls are not counted.</summary>
    public int GetInputRef() => 0;

    public void Reset()
    {
        Position = Vector2.Zero;
        Joystick?.ResetJoystick();
    }

    /// <summary>Swaps the axes, then flips either one, until the next scene.</summary>
    public void TurnInput(bool hv, bool hSide, bool vSide) => (_swapsAxes, _flipsX, _flipsY) = (hv, hSide, vSide);

    public void ResetTurn() => TurnInput(false, false, false);

    public Vector2 GetInputDir()
    {
        if (!AcceptInput)
            return Vector2.Zero;

        var way = Vector2.Zero - (Joystick is { position: var pushed } && pushed != Vector2.Zero ? pushed : KeyDirection());
        if (_swapsAxes)
            way = new Vector2(way.Y, way.X);
        return new Vector2(_flipsX ? -way.X : way.X, _flipsY ? -way.Y : way.Y);
    }

    public bool IsFocusOnInputText() =>
        EventSystem.Current?.Selected is { } selected && selected.IsAlive() && selected.GetComponent<InputField>() != null;

    /// <summary>Called when the key of a button on the main display goes down.
    /// If a guide waits for the click on that button, this is the click.</summary>
    /// <returns>Whether the key works: not while the player types, talks to somebody, is held by a guide or hears of a new system.</returns>
    public bool TakeKeyPress(SceneObject button)
    {
        if (IsFocusOnInputText() || UIGuideWindow.Shown?.TakeKeyPress(button) == true)
            return false;
        return !GuideManager.Instance.IsPlayingForcibleStep && !DialogManager.IsTalking && UIHelper.SystemButtons is not { IsAnnouncing: true };
    }

    /// <summary>Runs in the late phase, for the movement of the next frame.</summary>
    public void Update()
    {
        if (IsTouchDevice)
            _pinch.Update(Application.Input.Touches);

        // Keys typed into a text field do not move the player.
        Position = GetInputDir();
        var usesKeys = KeyDirection() != Vector2.Zero;
        if (IsInput && (Const.IsPCRelease || usesKeys) && IsFocusOnInputText())
            Position = Vector2.Zero;

        // A guide step that waits for the joystick wants the player to walk, so keys count as well.
        if (IsInput && usesKeys && _isEnabled)
            ClientEventMgr.Fire(ClientEvent.CE_USE_JOY_STICK);
    }

    private static Vector2 KeyDirection() => new(Math.Sign(Application.Input.Axis("Horizontal")), Math.Sign(Application.Input.Axis("Vertical")));
}
