using System.Numerics;
using Hearth;

/// <summary>Where an object lies on a screen with a notch, by the side to which the device is turned.</summary>
[ScriptVisible]
public partial class FitIphoneX : Behaviour
{
    [Stored] public Vector3 LandscapeLeftPos;
    [Stored] public Vector3 LandscapeRightPos;
}
