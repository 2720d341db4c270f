using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>Collects input from outside and applies it frame by frame.</summary>
public sealed partial class Input
{
    /// <summary>Change of the wheel axis for one notch.</summary>
    private const float WheelNotch = 0.1f;

    private const int KeyLimit = 512;

    [Flags]
    private enum KeyState : byte
    {
        Held = 1,
        WentDown = 2,
        WentUp = 4,
    }

    /// <param name="TypedBefore">Number of keystrokes injected before it, since the start.</param>
    private readonly record struct FingerEvent(int FingerId, TouchPhase Phase, Vector2 Position, int TypedBefore);

    private readonly record struct KeyEvent(KeyCode Key, bool Down);

    private readonly List<FingerEvent> _fingerEvents = [];
    private readonly List<KeyEvent> _keyEvents = [];
    private readonly List<Keystroke> _nextStrokes = [];
    private readonly KeyState[] _keys = new KeyState[KeyLimit];
    private readonly HashSet<KeyCode> _injectedDown = [];
    private readonly Dictionary<string, float> _axes = [];

    /// <summary>Number of keystrokes applied since the start.</summary>
    private int _typed;

    private string _nextComposition = "";
    private float _nextWheel;
    private float _wheel;
    private bool _mirrored;

    /// <summary>Reports that the mouse moved. All positions are in drawing pixels from the lower left.</summary>
    public void InjectPointer(Vector2 position) => InjectTouch(0, TouchPhase.Moved, position);

    /// <summary>Reports that the left mouse button went down or up. With Control held, a second finger mirrors it.</summary>
    public void InjectPointer(Vector2 position, bool pressed) =>
        InjectTouch(0, pressed ? TouchPhase.Began : TouchPhase.Ended, position);

    public void InjectTouch(int fingerId, TouchPhase phase, Vector2 position) =>
        _fingerEvents.Add(new FingerEvent(fingerId, phase, position, _typed + _nextStrokes.Count));

    /// <summary>Reports that a key went down or up; a key that is already down repeats.</summary>
    public void InjectKey(KeyCode key, bool down)
    {
        if (key <= KeyCode.None || (int)key >= KeyLimit)
            return;
        if (down)
        {
            _injectedDown.Add(key);
            _nextStrokes.Add(new Keystroke(
                "", key, _injectedDown.Contains(KeyCode.Control), _injectedDown.Contains(KeyCode.Shift)));
        }
        else
        {
            _injectedDown.Remove(key);
        }
        _keyEvents.Add(new KeyEvent(key, down));
    }

    /// <summary>Adds finished text from the system's input method.</summary>
    public void InjectText(string text) => _nextStrokes.Add(new Keystroke(text, KeyCode.None, false, false));

    /// <summary>Sets the input method's unfinished text; empty once it ends.</summary>
    public void InjectComposition(string text) => _nextComposition = text;

    /// <summary>Turns the mouse wheel by notches; up is positive.</summary>
    public void InjectWheel(float notches) => _nextWheel += notches * WheelNotch;

    /// <summary>Holds an axis at a value, which is added to the keys'; 0 releases it.</summary>
    public void InjectAxis(string name, float value) => _axes[name] = value;

    /// <summary>Reports that the window lost the focus: cancels all touches and releases all keys.</summary>
    public void InjectFocusLost()
    {
        foreach (var touch in _touches)
            InjectTouch(touch.FingerId, TouchPhase.Cancelled, touch.Position);
        for (var i = _fingerEvents.Count - 1; i >= 0; i--)
            if (_fingerEvents[i].Phase == TouchPhase.Began)
                InjectTouch(_fingerEvents[i].FingerId, TouchPhase.Cancelled, _fingerEvents[i].Position);
        foreach (var key in _injectedDown)
            _keyEvents.Add(new KeyEvent(key, false));
        _injectedDown.Clear();
        _nextComposition = "";
    }

    /// <summary>Takes the wheel's notches for the interface, so that the world behind it sees none in this frame.</summary>
    internal float TakeWheel()
    {
        var notches = _wheel / WheelNotch;
        _wheel = 0;
        return notches;
    }

    /// <summary>Applies the input injected since the last frame.</summary>
    /// <remarks>
    /// If a finger or key has gone down or up in this frame, its further changes wait for the next.
    /// Presses and keystrokes keep their order, because a press may move the focus to another input field.
    /// </remarks>
    internal void NextFrame()
    {
        ForgetLastFrame();
        ApplyKeys();
        ApplyFingers();
        ApplyTyping();
        (_wheel, _nextWheel) = (_nextWheel, 0);
        ApplyPinch();
        Composition = _nextComposition;
    }

    /// <summary>Applies the keystrokes up to the first press that still waits.</summary>
    private void ApplyTyping()
    {
        var press = _fingerEvents.FindIndex(static change => change.Phase == TouchPhase.Began);
        var count = press < 0 ? _nextStrokes.Count : _fingerEvents[press].TypedBefore - _typed;
        _strokes.AddRange(CollectionsMarshal.AsSpan(_nextStrokes)[..count]);
        _nextStrokes.RemoveRange(0, count);
        _typed += count;
    }

    private void ForgetLastFrame()
    {
        for (var i = 0; i < KeyLimit; i++)
            _keys[i] &= KeyState.Held;
        for (var i = _touches.Count - 1; i >= 0; i--)
        {
            if (_touches[i].IsOver)
                _touches.RemoveAt(i);
            else
                _touches[i] = _touches[i] with { Phase = TouchPhase.Stationary, Delta = Vector2.Zero };
        }
        _strokes.Clear();
    }

    private void ApplyKeys()
    {
        var kept = 0;
        for (var i = 0; i < _keyEvents.Count; i++)
        {
            var change = _keyEvents[i];
            ref var state = ref _keys[(int)change.Key];
            if ((state & (KeyState.WentDown | KeyState.WentUp)) != 0)
                _keyEvents[kept++] = change;
            else if (change.Down != ((state & KeyState.Held) != 0))
                state = change.Down ? KeyState.Held | KeyState.WentDown : KeyState.WentUp;
        }
        _keyEvents.RemoveRange(kept, _keyEvents.Count - kept);
    }

    private void ApplyFingers()
    {
        var kept = 0;
        var isTypingFirst = false;
        for (var i = 0; i < _fingerEvents.Count; i++)
        {
            var change = _fingerEvents[i];
            var index = IndexOf(change.FingerId);
            isTypingFirst |= TextArea is not null && change.Phase == TouchPhase.Began && change.TypedBefore > _typed;
            if (isTypingFirst || index >= 0 && _touches[index].Phase is not (TouchPhase.Stationary or TouchPhase.Moved))
                _fingerEvents[kept++] = change;
            else
                Apply(change, index);
        }
        _fingerEvents.RemoveRange(kept, _fingerEvents.Count - kept);
    }

    private void Apply(FingerEvent change, int index)
    {
        if (change.FingerId == 0)
            PointerPosition = change.Position;
        if (change.Phase == TouchPhase.Began)
        {
            if (index >= 0)
                return;
            _touches.Add(new Touch(change.FingerId, TouchPhase.Began, change.Position, Vector2.Zero));
            if (change.FingerId == 0 && KeyIsHeld(KeyCode.Control) && IndexOf(1) < 0)
            {
                _mirrored = true;
                _touches.Add(new Touch(1, TouchPhase.Began, Mirror(change.Position), Vector2.Zero));
            }
            return;
        }
        if (index < 0)
            return;
        Change(index, change.Phase, change.Position);
        if (change.FingerId != 0 || !_mirrored)
            return;
        if (IndexOf(1) is var second and >= 0)
            Change(second, change.Phase, Mirror(change.Position));
        _mirrored = change.Phase is TouchPhase.Moved or TouchPhase.Stationary;
    }

    private void Change(int index, TouchPhase phase, Vector2 position)
    {
        var touch = _touches[index];
        if (phase is TouchPhase.Moved or TouchPhase.Stationary)
            phase = position == touch.Position ? touch.Phase : TouchPhase.Moved;
        _touches[index] = touch with
        {
            Phase = phase,
            Position = position,
            Delta = touch.Delta + position - touch.Position,
        };
    }

    private static Vector2 Mirror(Vector2 position) =>
        new Vector2(Application.Screen.Width, Application.Screen.Height) - position;

    private bool Has(KeyCode key, KeyState state) => (uint)key < KeyLimit && (_keys[(int)key] & state) != 0;
}
