using System.Numerics;
using Hearth;

public partial class CameraControl
{
    /// <summary>Where the finger came down that may want to turn the view; null without one.</summary>
    private Vector2? _grip;

    private bool _hasExplained;

    /// <summary>The map has only the rig's view, or an area's camera has taken over.</summary>
    private bool IsViewStill => !zr.CameraCtrlMgr.Instance.IsFreeType() || New3DControl?.IsInFreezeState() == true;

    /// <summary>In a cut-scene, nobody expects to turn the view.</summary>
    private static bool IsPlayersTurn => zr.GameInput.Instance.GetEnableInput() && !zr.TimelineManager.Instance.IsPlaying();

    /// <summary>Tells a player who drags, once on each map, why nothing turns.</summary>
    private void ExplainStillView()
    {
        var touches = Application.Input.Touches;
        if (_hasExplained || touches.Count != 1 || !IsViewStill || !IsPlayersTurn || Services?.IsUsingJoyStick() == true)
        {
            _grip = null;
            return;
        }

        var finger = touches[0];
        if (finger.Phase == TouchPhase.Began)
            _grip = Camera3DHelper.CheckUITouch() ? null : finger.Position;
        if (_grip is not { } grip || Vector2.Distance(finger.Position, grip) <= Application.Screen.Height * DragShare)
            return;
        _hasExplained = true;
        zr.UINotice.Tip("CAMERA_STAYS");
    }
}
