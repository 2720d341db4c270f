using System.Numerics;
using Hearth;

/// <summary>Moves an object clear of the notch, depending on the side to which the device is turned.</summary>
[ScriptVisible]
public class FitIphoneX : Behaviour
{
    private const int LandscapeLeft = 3;
    private const int LandscapeRight = 4;

    [Stored] public Vector3 LandscapeLeftPos;
    [Stored] public Vector3 LandscapeRightPos;

    private int _orientation;

    protected override void OnCreated() => Fit();

    protected override void OnLateUpdate() => Fit();

    private void Fit()
    {
        if (_orientation == Application.Screen.Orientation)
            return;
        _orientation = Application.Screen.Orientation;
        if (UIFitTool.IsFringeScreen && _orientation is LandscapeLeft or LandscapeRight)
            Transform.Rect?.AnchoredPosition3D = _orientation == LandscapeLeft ? LandscapeLeftPos : LandscapeRightPos;
    }
}
