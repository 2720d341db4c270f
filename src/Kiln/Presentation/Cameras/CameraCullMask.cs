using Hearth;

/// <summary>Shows some layers in the main camera's picture, or hides them.</summary>
public class CameraCullMask : Behaviour
{
    [Stored] public int CullMask;
    [Stored] public bool Active = true;

    protected override void OnUpdate()
    {
        if (Camera.Main is { } camera)
            camera.CullingMask = Active ? camera.CullingMask | CullMask : camera.CullingMask & ~CullMask;
    }
}
