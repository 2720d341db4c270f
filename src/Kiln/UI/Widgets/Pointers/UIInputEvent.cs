using System.Numerics;
using Hearth;

/// <summary>Checks whether a touch is on the interface, and finds tapped controls.</summary>
/// <remarks>The checks work without the component; a single one in the interface root follows the taps.</remarks>
[ScriptVisible]
public class UIInputEvent : Behaviour
{
    /// <summary>Stands for any finger.</summary>
    public const int AnyFinger = -1;

    /// <summary>Pixels that a finger may move during a tap.</summary>
    private const float TapDistance = 40;

    /// <summary>Objects found by the last check of all touches: touch by touch, the topmost first.</summary>
    private static readonly List<SceneObject> _touched = [];
    private static readonly List<UiHit> _hits = [];
    private static readonly PointerEvent _pointer = new();

    private readonly List<SceneObject> _belowFinger = [];
    private Selectable? _pressed;
    private Vector2 _pressedAt;

    static UIInputEvent() => Kiln.Singletons.Register(_touched.Clear);

    /// <param name="fingerId">-1 for any finger.</param>
    public static bool TouchedUI(int fingerId)
    {
        if (fingerId != AnyFinger)
            return HitsAnything(fingerId, null);
        _touched.Clear();
        return HitsAnything(AnyFinger, _touched);
    }

    /// <summary>Whether the object was on top under the first touch that hit anything, in the last check of all touches.</summary>
    public static bool TouchedUI(SceneObject? obj) => _touched.Count > 0 && _touched[0] == obj;

    public bool TouchedUIEx(int fingerId)
    {
        _belowFinger.Clear();
        return HitsAnything(fingerId, _belowFinger);
    }

    /// <summary>The first control among the objects or their parents.</summary>
    public Selectable? GetSelectableUI(List<SceneObject> objects)
    {
        foreach (var obj in objects)
        {
            if (!obj.IsAlive())
                continue;
            if ((obj.GetComponent<Selectable>() ?? obj.Transform.Parent?.GetComponent<Selectable>()) is { } control)
                return control;
        }
        return null;
    }

    /// <summary>Reports a tapped control with the names of its pictures, which decide its click sound.</summary>
    public void OnSelectUI(Selectable selectable)
    {
        var image = selectable.TargetGraphic as Image ?? FindChildImage(selectable);
        var mark = selectable is Toggle { CheckMark: { } checkMark } ? checkMark.GetComponent<Image>() : null;
        var (name, markName) = (image?.Sprite?.Name ?? "", mark?.Sprite?.Name ?? "");
        if (AssemblyBridge.Instance.ComponentEmployer is { } game)
            game.OnSelectUI(selectable, name, markName);
        else
            CommonSound.Instance.OnSelectUI(selectable, name, markName);
    }

    protected override void OnEnabled() => Application.Scenes.Loaded += Forget;

    protected override void OnDisabled() => Application.Scenes.Loaded -= Forget;

    protected override void OnUpdate()
    {
        var touches = Application.Input.Touches;
        if (touches.Count == 0)
            return;
        var touch = touches[0];
        if (touch.Phase == TouchPhase.Began)
        {
            _pressedAt = touch.Position;
            _pressed = TouchedUIEx(0) ? GetSelectableUI(_belowFinger) : null;
            _belowFinger.Clear();
        }
        else if (touch.IsOver && _pressed.IsAlive() && Vector2.Distance(touch.Position, _pressedAt) < TapDistance)
        {
            OnSelectUI(_pressed);
        }
    }

    protected override void OnLateUpdate()
    {
        if (Application.Input.Touches.Count == 0)
            _touched.Clear();
    }

    private static Image? FindChildImage(Selectable selectable)
    {
        for (var i = 0; i < selectable.Transform.ChildCount; i++)
            if (selectable.Transform.GetChild(i).GetComponent<Image>() is { } image)
                return image;
        return null;
    }

    private static bool HitsAnything(int fingerId, List<SceneObject>? found)
    {
        if (EventSystem.Current is not { } events)
            return false;
        var touches = Application.Input.Touches;
        var hasHit = false;
        for (var i = 0; i < touches.Count; i++)
        {
            if (fingerId != AnyFinger && touches[i].FingerId != fingerId)
                continue;
            _pointer.Position = touches[i].Position;
            _hits.Clear();
            events.Raycast(_pointer, _hits);
            hasHit |= _hits.Count > 0;
            if (found is null)
                continue;
            foreach (var hit in _hits)
                found.Add(hit.SceneObject);
        }
        _hits.Clear();
        return hasHit;
    }

    private void Forget(string scene)
    {
        _touched.Clear();
        _belowFinger.Clear();
    }
}
