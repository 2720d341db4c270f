using Hearth;

/// <summary>The camera rig that follows the player. Not built yet.</summary>
[ScriptVisible]
public partial class CameraControl : Behaviour
{
    public Transform? Target { get; set; }

    public Camera? RealCamera { get; protected set; }
}
