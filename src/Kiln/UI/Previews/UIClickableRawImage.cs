using System.Numerics;
using Hearth;

/// <summary>The picture of a preview that tells which of its objects was clicked.</summary>
[ScriptVisible]
public class UIClickableRawImage : RawImage, IPointerClickHandler
{
    private const float Reach = 500;

    /// <summary>Without one, the first camera below the image's parent.</summary>
    [Stored] public Camera? PreviewCamera;

    public Func<SceneObject, int, bool>? ClickCallback;

    public void OnPointerClick(PointerEvent pointer)
    {
        if (PreviewCamera.IsAlive() && ShareOf(this, pointer.Position, pointer.PressCamera) is { } share
            && Application.Physics.Raycast(PreviewCamera.ViewportRay(share), Reach, Layers.MaskOf(Layers.UIPreview), out var hit))
            ClickCallback?.Invoke(hit.SceneObject, 1);
    }

    /// <summary>A point of the screen as fractions of the image, from its lower left.</summary>
    internal static Vector2? ShareOf(RawImage image, Vector2 screen, Camera? camera) =>
        image.Transform.Rect is { } area && area.ScreenToLocal(screen, camera, out var local)
            ? (local - area.Rect.Min) / area.Rect.Size
            : null;

    protected override void OnStart() =>
        PreviewCamera ??= Transform.Parent?.SceneObject.GetComponentInChildren<Camera>(includeInactive: true);
}
