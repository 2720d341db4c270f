using System.Numerics;
using Hearth;
using zr;
using zr.ui.wui;

/// <summary>Places objects of the interface over points of the world.</summary>
internal static class HudPlacement
{
    /// <summary>Runs after the cameras have moved, or everything would lag a frame behind them.</summary>
    public const int LateOrder = 100;

    /// <summary>Parking place for hidden things; cheaper than switching them off and on.</summary>
    public static readonly Vector3 Parked = new(0, -10000, 0);

    public static Camera? WorldCamera => Game.Instance.MainCamera;

    /// <summary>Moves the visual to a pixel of the screen; without effect while the interface has no camera.</summary>
    public static void MoveToScreen(this Transform visual, Vector3 screen)
    {
        if (UIMainCtrl.MainCam is { } camera)
            visual.Position = camera.ScreenToWorld(screen with { Z = 0 });
    }

    /// <summary>Moves the visual back into the plane of its canvas.</summary>
    public static void Flatten(this Transform visual) => visual.LocalPosition = visual.LocalPosition with { Z = 0 };

    /// <summary>Follows a point anywhere, even off the screen.</summary>
    public static void Follow(this Transform visual, Vector3 point)
    {
        if (WorldCamera is { } camera)
            visual.MoveToScreen(camera.WorldToScreen(point));
    }

    /// <summary>Follows a point, but parks the visual while the point is off the screen. Points behind the camera are followed, too.</summary>
    public static void FollowInPicture(this Transform? visual, Vector3 point, Vector3 screenOffset)
    {
        if (!visual.IsAlive() || WorldCamera is not { } camera)
            return;
        var screen = camera.WorldToScreen(point);
        if (!camera.PixelRect.Contains(screen.AsVector2()))
        {
            visual.LocalPosition = Parked;
            return;
        }
        visual.MoveToScreen(screen);
        visual.LocalPosition = (visual.LocalPosition + screenOffset) with { Z = 0 };
    }
}
