namespace Hearth;

/// <summary>One graphic below a screen point.</summary>
public readonly record struct UiHit(Graphic Graphic, Camera Camera)
{
    public SceneObject SceneObject => Graphic.SceneObject;
}
