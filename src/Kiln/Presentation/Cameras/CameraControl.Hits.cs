using System.Numerics;
using Hearth;

public partial class CameraControl
{
    /// <summary>A press of this many seconds or more is not a tap.</summary>
    private const float LongPress = 1;

    /// <summary>A press that turns the free camera or steers is no tap if it moves further than this share of the screen's height.</summary>
    private const float DragShare = 0.03f;

    private static readonly int _tappedLayers =
        Layers.MaskOf(Layers.Player, Layers.Npc, Layers.Chest, Layers.Monster, Layers.InterObject, Layers.Collision);

    private bool _hasCover;
    private float _pressTime;
    private Vector2 _pressPlace;
    private bool _wasDragged;

    /// <summary>Reports the ground under a held finger.</summary>
    public static void ProcessHitCollision()
    {
        if (!mIs3DPerspective && _active.IsAlive())
            _active.ProcessHitCheck(Layers.MaskOf(Layers.Collision), true);
    }

    /// <summary>Notifies the game of what a tap on the scene has hit.</summary>
    /// <param name="always_touch">Also reports while the finger stays down, unless it turns the free camera.</param>
    public void ProcessHitCheck(int layer_mask, bool always_touch)
    {
        if (CurrentPress() is not { } press || UIInputEvent.TouchedUI(UIInputEvent.AnyFinger))
            return;

        if (press.Phase == TouchPhase.Began)
        {
            (_pressTime, _pressPlace, _wasDragged) = (Application.Clock.RealTime, press.Position, false);
            return;
        }

        // The joystick takes every press in its quarter of the screen; a press released without moving is still a tap.
        var (isFree, isSteering) = (CheckIsUsing3DCamera(), Services?.IsUsingJoyStick() == true);
        _wasDragged |= (isFree || isSteering) && Vector2.Distance(press.Position, _pressPlace) > Application.Screen.Height * DragShare;
        if (isSteering)
            return;

        if (press.Phase == TouchPhase.Ended)
        {
            if (Application.Clock.RealTime - _pressTime >= LongPress || _wasDragged)
                return;
            _pressTime = 0;
        }
        else if (!always_touch || isFree)
        {
            return;
        }

        ReportHit(press.Position, layer_mask);
    }

    /// <summary>The mouse; on a touch device the one finger, or null if there are none or several.</summary>
    private static Touch? CurrentPress()
    {
        var input = Application.Input;
        if (zr.GameInput.IsTouchDevice)
            return input.Touches.Count == 1 ? input.Touches[0] : null;

        var phase = input.PointerWentDown ? TouchPhase.Began : input.PointerWentUp ? TouchPhase.Ended : TouchPhase.Stationary;
        return new Touch(0, phase, input.PointerPosition, Vector2.Zero);
    }

    private void ReportHit(Vector2 point, int layers)
    {
        var found = Raycast(point, layers, out var hit) ? hit.SceneObject : null;
        // A tap on a person's name plate counts for the person, unless it also hits a figure or a thing that can be tapped.
        if (layers == _tappedLayers && (found is null || found.Layer == Layers.Collision))
            found = zr.NpcManager.Instance.FindByPlate(point)?.GetActorComp()?.SceneObject ?? found;
        // A tap on a house leads to the house, not to the ground behind it.
        var place = found?.Layer == Layers.Collision && FadingCover.WallBefore(Transform.Position, hit.Point) is { } house
            ? house.FrontTowards(Transform.Position)
            : hit.Point;
        if (found != null)
            Services?.OnHover(found, place);
        Services?.FireNotTouchUIEvent(found);
    }

    private bool Raycast(Vector2 point, int layers, out RayHit hit)
    {
        hit = default;
        return RealCamera is { Enabled: true } camera
            && camera.ScreenToViewport(point) is { X: >= 0 and <= 1, Y: >= 0 and <= 1 }
            && Application.Physics.Raycast(camera.ScreenRay(point), camera.Far - camera.Near, layers, out hit);
    }

    /// <summary>Notifies the game when a wall comes between camera and target, and when it is gone.</summary>
    private void CheckCover()
    {
        if (Target == null)
            return;

        var way = Transform.Position - Target.Position;
        var isCovered = Application.Physics.Raycast(
            new Ray(Target.Position, Vectors.Normalize(way)), way.Length(), Layers.MaskOf(Layers.Wall), out _);
        if (isCovered != _hasCover)
        {
            _hasCover = isCovered;
            Services?.OnCover(isCovered);
        }
    }
}
