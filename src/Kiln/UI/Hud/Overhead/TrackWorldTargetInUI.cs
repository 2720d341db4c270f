using System.Numerics;
using Hearth;
using zr.ui.wui;

namespace zr;

/// <summary>Keeps its own object over a target and below the top of the screen; destroys it with the target.</summary>
[ScriptVisible]
public class TrackWorldTargetInUI : Behaviour
{
    /// <summary>Depth in the interface for a target at z = 0.</summary>
    private const float BaseDepth = 20;

    [Stored] public Transform? target;
    [Stored] public Vector3 Offset;

    /// <summary>Only y is used: the object's height in pixels.</summary>
    [Stored] public Vector3 Size = Vector3.One;

    protected override void OnUpdate()
    {
        if (!target.IsAlive() || HudPlacement.WorldCamera is not { } camera)
        {
            Destroy(SceneObject);
            return;
        }
        var screen = camera.WorldToScreen(target.Position + Offset);
        screen.Y = Math.Min(screen.Y, Application.Screen.Height - Size.Y);
        if (UIMainCtrl.MainCam is { } interfaceCamera)
            Transform.Position = interfaceCamera.ScreenToWorld(screen);
        Transform.LocalPosition = Transform.LocalPosition with { Z = BaseDepth - target.Position.Z };
    }
}
