using Hearth;

[ScriptVisible]
public partial class CameraControl : Behaviour
{
    public bool NeedFollowInterpolation;
    public Transform? Target { get; set; }
    public Camera? RealCamera { get; protected set; }
    public static void ProcessHitCollision() { }
}
