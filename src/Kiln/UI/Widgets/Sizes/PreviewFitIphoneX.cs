using System.Numerics;
using Hearth;

/// <summary>Moves a preview to the side of the screen without a notch.</summary>
[ScriptVisible]
public class PreviewFitIphoneX : Behaviour
{
    /// <summary>The side to which the device is turned.</summary>
    [ScriptVisible]
    public enum Dir
    {
        Left,
        Right,
    }

    /// <summary>If zero, taken from the object when it is created.</summary>
    [Stored] public Vector3 OrigPosition;
    [Stored] public Dir LandscapeDir;

    public void UpdatePosition()
    {
        if (GetComponent<FitIphoneX>() is { } places && Transform.Rect is { } rect)
            rect.AnchoredPosition3D = LandscapeDir == Dir.Right ? places.LandscapeRightPos : places.LandscapeLeftPos;
    }

    protected override void OnCreated()
    {
        if (OrigPosition == Vector3.Zero && Transform.Rect is { } rect)
            OrigPosition = rect.AnchoredPosition3D;
    }

    /// <summary>Disabled, since the component does nothing per frame.</summary>
    protected override void OnEnabled() => Enabled = false;
}
