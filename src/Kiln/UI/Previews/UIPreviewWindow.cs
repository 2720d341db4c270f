using System.Numerics;
using Hearth;

/// <summary>Turns a preview's object when the player drags over its picture.</summary>
[ScriptVisible]
public class UIPreviewWindow : Behaviour
{
    private const string Idle = "loadidle";
    private const float Reach = 100;

    /// <summary>The preview's camera; if null, the main camera.</summary>
    [Stored] public Camera? TargetCamera;

    [Stored] public Camera? TargetUICamera;

    /// <summary>The object with the raw image.</summary>
    [Stored] public SceneObject? TargetSceneObject;

    /// <summary>Turns only while nothing covers the picture under the pointer.</summary>
    [Stored] public bool m_CheckUI;

    /// <summary>The area in which a drag may begin, instead of the picture's own rectangle.</summary>
    [Stored] public RectTransform? m_FixedTouchTransform;

    /// <summary>If false, a drag must begin on the object itself.</summary>
    [Stored] public bool ClickCheckBackground = true;

    [Stored] public bool CanRotate = true;

    private SceneObject? _previewObject;
    private DragTurn _drag;

    public SceneObject? PreviewObject
    {
        get => _previewObject;
        set
        {
            _previewObject = value;
            if (value?.GetComponentInChildren<Animator>() is { } animator && animator.FindClip(Idle) is not null)
                animator.Play(Idle);
        }
    }

    private bool IsHeld =>
        m_CheckUI && TargetSceneObject.IsAlive() ? DragTurn.IsHeldOn(TargetSceneObject) : Application.Input.PointerIsHeld;

    protected override void OnLateUpdate()
    {
        if (!_previewObject.IsAlive() || !CanRotate || (TargetCamera ?? Camera.Main) is not { } camera)
            return;
        if (!IsHeld)
            _drag.End();
        else if (_drag.IsRunning || MayBegin(camera))
            _previewObject.Transform.Turn(new Vector3(0, _drag.Step(), 0));
    }

    private static bool HitsPreview(Ray ray) => Application.Physics.Raycast(ray, Reach, Layers.MaskOf(Layers.UIPreview), out _);

    private bool MayBegin(Camera camera)
    {
        if (!TargetSceneObject.IsAlive())
            return HitsPreview(camera.ScreenRay(DragTurn.Pointer));
        var area = m_FixedTouchTransform.IsAlive() ? m_FixedTouchTransform : TargetSceneObject.Transform.Rect;
        if (area is null || !TargetUICamera.IsAlive() || !DragTurn.IsIn(area, TargetUICamera))
            return false;
        if (ClickCheckBackground || TargetSceneObject.GetComponent<RawImage>() is not { } image)
            return true;
        return UIClickableRawImage.PointOfPicture(image, DragTurn.Pointer, TargetUICamera) is { } point && HitsPreview(camera.ViewportRay(point));
    }
}
