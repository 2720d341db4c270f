using System.Numerics;
using Hearth;

/// <summary>The picture of a preview; reports which of the preview's objects was clicked.</summary>
[ScriptVisible]
public class UIClickableRawImage : RawImage, IPointerClickHandler
{
    private const float Reach = 500;

    /// <summary>If null, the first camera below the image's parent.</summary>
    [Stored] public Camera? PreviewCamera;

    public Func<SceneObject, int, bool>? ClickCallback;

    public void OnPointerClick(PointerEvent pointer)
    {
        if (PreviewCamera.IsAlive() && PointOfPicture(this, pointer.Position, pointer.PressCamera) is { } point
            && Application.Physics.Raycast(PreviewCamera.ViewportRay(point), Reach, Layers.MaskOf(Layers.UIPreview), out var hit))
            ClickCallback?.Invoke(hit.SceneObject, 1);
    }

    /// <summary>The place in the picture at a point of the screen, as fractions of the whole picture from its lower left.</summary>
    internal static Vector2? PointOfPicture(RawImage image, Vector2 screen, Camera? camera) =>
        image.Transform.Rect is { } area && area.ScreenToLocal(screen, camera, out var local)
            ? image.UvRect.Min + (local - area.Rect.Min) / area.Rect.Size * image.UvRect.Size
            : null;

    protected override void OnStart() =>
        PreviewCamera ??= Transform.Parent?.SceneObject.GetComponentInChildren<Camera>(includeInactive: true);
}
