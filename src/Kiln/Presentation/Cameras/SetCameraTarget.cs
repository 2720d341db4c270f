using Hearth;

/// <summary>Makes the main camera's rig follow this object.</summary>
public class SetCameraTarget : Behaviour
{
    protected override void OnStart() => Camera.Main?.GetComponent<CameraControl>()?.Target = Transform;
}
