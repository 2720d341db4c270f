/*
 * Lays out what the player sees of a guide step. UpdateArrowTips hides the parts, then
 * ResetArrowTips hands the current step to ShowDisplay, which measures the target and picks parts
 * by display type. Forcible steps that show neither a picture nor a plain text also get a hole in
 * the mask, which a routine opens over the target's copy after a delay. FindTipParts must have run
 * before.
 */
using System.Collections;
using System.Numerics;
using Guide;
using Hearth;

namespace zr.ui.wui;

/// <remarks>Places arrow, text, figure, finger, region and the mask's hole round the target.</remarks>
public partial class UIGuideWindow
{
    /// <summary>Seconds during which everything is dim before the hole opens.</summary>
    private const float HoleDelay = 0.3f;

    /// <summary>How much larger than the target the hole starts, in canvas units.</summary>
    private static readonly Vector2 _holeBorder = new(200, 200);

    private RectTransform? _arrow;
    private Label? _desc;
    private SceneObject? _descImage;
    private SceneObject? _finger;
    private SceneObject? _picture;
    private SceneObject? _joyEffect;
    private SceneObject? _rectMin;
    private SceneObject? _rectMax;
    private SceneObject? _region;
    private SceneObject? _regionMin;
    private SceneObject? _regionMax;
    private HollowOutMask? _maskControl;
    private RectTransform? _hole;
    private Routine? _holeOpening;
    /// <summary>
    /// Measured once, with the arrow unturned; a quarter turn would give its height instead.
    /// </summary>
    private float? _arrowWorldWidth;

    private Vector2 FigureSize => _figureImage?.Rect.Rect.Size ?? default;

    public void UpdateArrowTips()
    {
        ClearArrowTips();
        ResetArrowTips();
    }

    public void ClearArrowTips()
    {
        // A missing or destroyed arrow ends the call here, with the other parts left as they are.
        if (!_arrow.IsAlive())
            return;
        _desc?.Text = "";
        SetShown(false, _arrow.SceneObject, _figureImage?.SceneObject, _previewCamera, _rectMin, _rectMax, _desc?.SceneObject, _descImage);
        SetShown(false, _picture, _region, _joyEffect, _finger);
        ShowSkipButton(false);
    }

    /// <summary>
    /// Adds to what is already shown, so UpdateArrowTips clears first. An idle window gets nothing.
    /// </summary>
    public void ResetArrowTips()
    {
        if (_step is not { } step)
            return;

        ShowSkipButton(step.IsCanSkip);
        // ShowDisplay stands first because free steps need its parts too. Its false, for a missing
        // part, also keeps the hole shut.
        if (ShowDisplay(step) && step is { IsForcible: true, DisplayType: not (EDisplayType.Picture or EDisplayType.Text) })
            OpenHoleAnew();
    }

    /// <summary>Shows a part at a point of the world, but in the plane of this window.</summary>
    /// <param name="part">The part.</param>
    /// <param name="point">The point.</param>
    /// <param name="shift">Sideways from there, in canvas units.</param>
    private static void Put(SceneObject? part, Vector3 point, float shift = 0)
    {
        if (part?.Transform is not { } place)
            return;
        part.SetActive(true);
        // The world position goes first, because the local one read next follows from it. A local
        // z of 0 then flattens the part into its parent's plane.
        place.Position = point;
        place.LocalPosition = new Vector3(place.LocalPosition.X + shift, place.LocalPosition.Y, 0);
    }

    /// <summary>Direction from the target to its arrow, and the arrow's turn in degrees. Without a turn, the arrow points left.</summary>
    private static (Vector2 Away, float Turn) SideOf(EGuideIconDir direction) => direction switch
    {
        EGuideIconDir.Top => (-Vector2.UnitY, -90),
        EGuideIconDir.Right => (-Vector2.UnitX, 180),
        EGuideIconDir.Bottom => (Vector2.UnitY, 90),
        EGuideIconDir.Left => (Vector2.UnitX, 0),
        _ => (Vector2.Zero, 0),
    };

    private static bool Lacks(string part)
    {
        GameDebug.LogError($"UIGuideWindow:ResetArrowTips {part} is null");
        return false;
    }

    /// <summary>
    /// InitUI calls this after it has found the mask, from which the mask control is taken.
    /// </summary>
    private void FindTipParts()
    {
        (_arrow, _desc, _descImage) = (FindChild<RectTransform>("GuideArrow"), FindChild<Label>("GuideDesc"), FindChild("GuideDescImage"));
        (_finger, _picture, _joyEffect) = (FindChild("Finger"), FindChild("Picture"), FindChild("EffectRoot"));
        (_rectMin, _rectMax) = (FindChild("RectMin"), FindChild("RectMax"));
        (_region, _regionMin, _regionMax) = (FindChild("HollowRegion"), FindChild("HollowRectMin"), FindChild("HollowRectMax"));
        (_maskControl, _hole) = (_mask?.GetComponent<HollowOutMask>(), FindChild<RectTransform>("TargetMaskTarget"));
    }

    /// <summary>Shows the parts that belong to the step's display type. False if the template lacks one.</summary>
    private bool ShowDisplay(Step step)
    {
        var target = CurrentGuideObject?.Measure();
        switch (step.DisplayType)
        {
            // With an arrow but no target, neither this case nor the next matches: nothing is
            // drawn, yet the result is true.
            case EDisplayType.Arrow or EDisplayType.Model when _arrow is null:
                return Lacks("m_GuideArrow");
            case EDisplayType.Arrow or EDisplayType.Model when target is { } bounds:
                ShowArrow(step, _arrow, bounds);
                break;
            case EDisplayType.Picture:
                SetShown(true, _picture);
                break;
            case EDisplayType.Text or EDisplayType.Region:
                ShowFigure(step);
                StandFigureAt(step.Offset_X);
                if (step.DisplayType == EDisplayType.Region && target is { } bright)
                    ShowRegion(bright);
                break;
            case EDisplayType.JoyEffect:
                SetShown(true, _joyEffect);
                break;
            case EDisplayType.FINGER when _finger is null:
                return Lacks("m_Finger");
            case EDisplayType.FINGER when target is { } bounds:
                // The middle of the target's left edge: bounds from (2, 1) to (6, 3) give (2, 2),
                // before the offset.
                Put(_finger, bounds.Center with { X = bounds.Min.X }, step.Finger_Offset_X);
                break;
        }
        return true;
    }

    private void ShowRegion(Bounds target)
    {
        SetShown(true, _region);
        Put(_regionMin, target.Min);
        Put(_regionMax, target.Max);
    }

    /// <summary>
    /// The turn comes last, since the tip's point is reckoned along the axes of the unturned arrow.
    /// </summary>
    private void ShowArrow(Step step, RectTransform arrow, Bounds target)
    {
        // PlaceFigure reads these two markers to tell on which side of the window the target lies.
        Put(_rectMin, target.Min);
        Put(_rectMax, target.Max);
        SetShown(true, arrow.SceneObject);
        arrow.Transform.LocalRotation = Quaternion.Identity;
        _arrowWorldWidth ??= WUIMath.CalculateAbsoluteBounds(arrow).Size.X;

        // For Top, away is (0, -1): the arrow goes below the target, and the turn of -90 makes it
        // point up.
        var (away, turn) = SideOf(step.IconDir);
        var tipSize = step.DisplayType == EDisplayType.Model ? ShowFigure(step) : ShowText(step);
        // For an arrow of 80 by 40 and a tip of 200 by 60, the tip lies 40 + 100 = 140 units
        // beside the arrow's centre, or 20 + 60 = 80 above or below it.
        var tipPoint = Vector3.Zero;
        if (away != Vector2.Zero)
        {
            // The arrow's centre lies half its width beyond the target's edge: an extent of 2 and
            // a width of 1 give 2.5. The width serves above and below too, as the turned arrow is
            // upright there.
            arrow.Transform.Position = target.Center + new Vector3(away, 0) * (target.Extents + new Vector3(_arrowWorldWidth.Value / 2));
            // The tip keeps its full height away from an arrow above or below it, and half its width from one beside it.
            tipPoint = arrow.Transform.PointToWorld(new Vector3(away * (arrow.Rect.Size / 2 + tipSize * new Vector2(0.5f, 1)), 0));
        }

        // Placing also activates, so a step without text skips PlaceText and its label stays
        // hidden.
        if (step.DisplayType == EDisplayType.Model)
            PlaceFigure(step, tipPoint, isAboveOrBelow: away.Y != 0);
        else if (step.IconDesc.Length > 0)
            PlaceText(tipPoint);
        arrow.Transform.LocalEulerAngles = new Vector3(0, 0, turn);
        arrow.Transform.LocalPosition = arrow.Transform.LocalPosition with { Z = 0 };
    }

    /// <returns>The room that it takes.</returns>
    private Vector2 ShowText(Step step)
    {
        if (step.IconDesc.Length == 0 || _desc is null)
            return Vector2.Zero;
        SetShown(true, _desc.SceneObject, _descImage);
        _desc.Text = TextHelper.GetTranslateText(step.IconDesc);
        // The preferred height depends on the text, so it is read only after the text is set.
        return new Vector2(_desc.Rect.Rect.Width, _desc.PreferredHeight);
    }

    private void PlaceText(Vector3 point)
    {
        if (_desc is null)
            return;
        Put(_desc.SceneObject, point);
        _descImage?.Transform.LocalPosition = _desc.Transform.LocalPosition;
    }

    /// <returns>The room that it takes.</returns>
    private Vector2 ShowFigure(Step step)
    {
        SetShown(true, _previewCamera, _figureImage?.SceneObject);
        _figureDesc?.Text = TextHelper.GetTranslateText(step.IconDesc);
        return FigureSize;
    }

    /// <summary>If the arrow is above or below its target, the figure moves aside, towards the window's middle.</summary>
    private void PlaceFigure(Step step, Vector3 point, bool isAboveOrBelow)
    {
        if (_figureImage is null)
            return;
        // The sum has the sign of the target's centre: edges at -100 and 300 give 200, so it is at
        // the right. Above or below, an offset of 20 and a figure 400 wide then shift by -(20 +
        // 200) = -220. A missing marker counts as left.
        var isAtRight = _rectMin?.Transform.LocalPosition.X + _rectMax?.Transform.LocalPosition.X > 0;
        var shift = isAboveOrBelow ? (step.Offset_X + FigureSize.X / 2) * (isAtRight ? -1 : 1) : step.Offset_X;
        Put(_figureImage.SceneObject, point, shift);
        // Keeps the x just found but replaces the height, so the figure does not float at the
        // tip's point.
        StandFigureAt(_figureImage.Transform.LocalPosition.X);
    }

    /// <summary>Puts the figure's lower edge on its parent's origin.</summary>
    private void StandFigureAt(float x) => _figureImage?.Transform.LocalPosition = new Vector3(x, FigureSize.Y / 2, 0);

    /// <summary>
    /// Also cancels an opening that still waits, which could otherwise open the hole too early for
    /// the following step.
    /// </summary>
    private void RemoveHole()
    {
        if (_maskControl.IsAlive())
            _maskControl.SetTarget(null, default, default);
        _holeOpening?.Stop();
        _holeOpening = null;
    }

    private void OpenHoleAnew()
    {
        RemoveHole();
        // The starting size: a copy of 120 by 50 gives 320 by 250.
        if (CurrentGuideObject?.CopyTrans?.Rect is { } copy)
            _hole?.SizeDelta = copy.Rect.Size + _holeBorder;
        _holeOpening = MainGame.GlobalComp?.StartRoutine(OpenHoleLater());
    }

    private IEnumerator OpenHoleLater()
    {
        yield return new WaitForSeconds(HoleDelay);

        _holeOpening = null;
        if (CurrentGuideObject?.CopyTrans?.Rect is not { } copy || !_hole.IsAlive())
            yield break;
        (_hole.AnchorMin, _hole.AnchorMax) = (copy.AnchorMin, copy.AnchorMax);
        // The rectangle's centre is relative to the pivot, so adding it finds the copy's middle
        // wherever the pivot is. A copy of 120 by 50 with its pivot at the lower left adds (60,
        // 25).
        _hole.Transform.LocalPosition = copy.Transform.LocalPosition + new Vector3(copy.Rect.Center, 0);
        _maskControl?.SetTarget(_hole, copy.Rect.Size + _holeBorder, copy.Rect.Size);
    }
}
