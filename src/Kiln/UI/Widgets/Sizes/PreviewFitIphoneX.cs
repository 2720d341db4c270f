using System.Numerics;
using Hearth;

/// <summary>Moves a preview to the side of the screen that has no notch.</summary>
[ScriptVisible]
public class PreviewFitIphoneX : Behaviour
{
    /// <summary>Side to which the device is turned.</summary>
    [ScriptVisible]
    public enum Dir
    {
        Left,
        Right,
    }

    /// <summary>Zero = taken from the object when it is made.</summary>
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

    /// <summary>It has no work of its own in a frame.</summary>
    protected override void OnEnabled() => Enabled = false;
}
