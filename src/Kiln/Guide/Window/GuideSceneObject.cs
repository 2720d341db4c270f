using Hearth;

namespace zr.ui.wui;

/// <summary>Follows the widget that a step points at, and drops the step when the player can no longer reach it.</summary>
[ScriptVisible]
public partial class GuideSceneObject : GuideObject
{
    /// <summary>The smallest change of place or scale that counts.</summary>
    public const float MIN_DIFF = 0.01f;

    /// <summary>Seconds that a target with a copy may be hidden.</summary>
    private const float CloseDelay = 5;

    private readonly PointerEvent _probe = new();

    /// <summary>When the target was first found hidden; being seen again does not clear it.</summary>
    private float? _hiddenSince;

    public GuideSceneObject(UIGuideWindow wnd, SceneObject target) : base(wnd) => Init(target);

    public SceneObject TargetObject { get; private set; } = null!;

    public Transform TargetTrans => TargetObject.Transform;

    /// <summary>Copy that covers the target, above the mask; null for a step without a mask.</summary>
    public SceneObject? CopyObj { get; private set; }

    public Transform? CopyTrans => CopyObj?.Transform;

    // World position and local scale of the target when the tips were last placed.
    public float TargetObjOldPosX { get; set; }
    public float TargetObjOldPosY { get; set; }
    public float TargetObjOldScaleX { get; set; }
    public float TargetObjOldScaleY { get; set; }

    /// <summary>False for a target that takes no hits: it only has to be active.</summary>
    public bool TargetCanbeHit { get; set; } = true;

    /// <summary>What the player's finger hits.</summary>
    internal SceneObject Clickable => CopyObj ?? TargetObject;

    private bool HasMoved =>
        Math.Abs(TargetTrans.Position.X - TargetObjOldPosX) >= MIN_DIFF || Math.Abs(TargetTrans.Position.Y - TargetObjOldPosY) > MIN_DIFF
        || Math.Abs(TargetTrans.LocalScale.X - TargetObjOldScaleX) >= MIN_DIFF || Math.Abs(TargetTrans.LocalScale.Y - TargetObjOldScaleY) > MIN_DIFF;

    public void Init(SceneObject target)
    {
        TargetObject = target;
        NotePlace();
    }

    public override void Cleanup()
    {
        EngineObject.DestroyNow(CopyObj);
        CopyObj = null;
    }

    public override void Update()
    {
        if (!Wnd.IsShow)
            return;
        if (!TargetObject.IsAlive())
        {
            DropStep();
            return;
        }

        if (HasMoved)
        {
            NotePlace();
            ScaleCopy();
            Wnd.ResetArrowTips();
        }
        PlaceCopy();
        if (IsVisible())
            return;

        _hiddenSince ??= Application.Clock.Time;
        if (CopyObj is null || Application.Clock.Time - _hiddenSince > CloseDelay)
            DropStep();
    }

    /// <summary>Measures the target's bounds again.</summary>
    internal Bounds Measure() => TargetObject.IsAlive() ? Bounds = WUIMath.CalculateAbsoluteBounds(TargetTrans.Rect) : Bounds;

    private void NotePlace()
    {
        Measure();
        (TargetObjOldPosX, TargetObjOldPosY) = (TargetTrans.Position.X, TargetTrans.Position.Y);
        (TargetObjOldScaleX, TargetObjOldScaleY) = (TargetTrans.LocalScale.X, TargetTrans.LocalScale.Y);
    }

    private bool IsVisible()
    {
        if (!TargetCanbeHit)
            return TargetObject.ActiveInHierarchy;
        if (UIMainCtrl.MainCam is not { } camera)
            return false;
        var hit = WUIMath.GetRaycastObj(camera.WorldToScreen(Bounds.Center), _probe, null);
        return hit != Wnd.EventMask && WUIMath.ContainWidget(Clickable, hit);
    }

    /// <summary>Ends the step for now. The guide manager starts it again when it can.</summary>
    private void DropStep()
    {
        Wnd.ResetGuideStep();
        Wnd.Close();
    }

    private void PlaceCopy()
    {
        if (CopyTrans is not { } copy)
            return;
        copy.Position = TargetTrans.Position;
        copy.LocalPosition = copy.LocalPosition with { Z = 0 };
    }

    /// <summary>Makes the copy as wide on the screen as the target.</summary>
    private void ScaleCopy()
    {
        if (CopyTrans?.Rect is { } copy && WUIMath.CalculateAbsoluteBounds(copy).Size.X is not 0 and var width)
            copy.Transform.LocalScale *= Measure().Size.X / width;
    }
}
