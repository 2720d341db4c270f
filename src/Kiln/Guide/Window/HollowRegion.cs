using System.Numerics;
using Hearth;

/// <summary>Tells a material which rectangle of the screen it must leave bright.</summary>
[ScriptVisible]
public class HollowRegion : Behaviour
{
    private static readonly int _regionId = ShaderProperty.Id("_Region");

    // The lower left and the upper right corner.
    [Stored] public SceneObject? MinPoint;
    [Stored] public SceneObject? MaxPoint;

    [Stored] public Material? HollowMat;
    [Stored] public Canvas? m_Canvas;

    private Camera? _camera;

    /// <summary>Late, since the corners may be moved at any time of the frame.</summary>
    protected override void OnLateUpdate()
    {
        if (!MinPoint.IsAlive() || !MaxPoint.IsAlive() || HollowMat is null || !m_Canvas.IsAlive())
            return;
        if ((_camera ??= m_Canvas.Camera) is not { } camera)
            return;
        var (min, max) = (camera.WorldToViewport(MinPoint.Transform.Position), camera.WorldToViewport(MaxPoint.Transform.Position));
        HollowMat.SetVector(_regionId, new Vector4(min.X, min.Y, max.X, max.Y));
    }
}
