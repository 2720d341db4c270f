/*
 * Lets the player change the hair and eyes of the figure on the stage, by icon or at random.
 * OpenEditor takes over the figure and the choice of the first step, then UpdateTwoStepPanelInfo
 * fills the grid for a page and finds the icon to mark. A pressed icon goes through OnClickIcon to
 * ChangeActorShow, which looks up the part for _look and puts it on the figure. Changes of page,
 * icon or look restart the countdown to entering the game.
 */
using Hearth;
using BODY_PART = zr.DBAvatarPart.BODY_PART;

namespace zr.ui.wui;

/// <summary>The second step: four pages of hair and eyes, each a grid of icons.</summary>
public partial class UICreateActorWindow
{
    /// <summary>
    /// The values serve as indexes: the page buttons, their handlers and the icon lists in
    /// UpdateTwoStepPanelInfo have to keep this order.
    /// </summary>
    public enum PartType
    {
        HAIR_STYLE,
        HAIR_COLOR,
        EYE,
        PUPIL_COLOR,
    }

    /// <summary>The buttons in the order of the pages.</summary>
    private static readonly string[] _pageButtons = ["HairStyleButton", "HairColorButton", "EyeButton", "PupilColorButton"];

    /// <summary>
    /// The look being edited, and the key for finding a part. Style counts from 1 and ColorIdx from
    /// 0.
    /// </summary>
    private readonly DBVocationShow.ShowSelectInfo _look = new();
    private ScrollViewEx _grid = null!;
    /// <summary>
    /// Null in the line-up; OpenEditor sets it, and without it the pages have no icons.
    /// </summary>
    private ClientModel? _figure;
    private PartType _page;
    private List<string> _icons = [];

    /// <summary>Index of the marked icon; -1 for none.</summary>
    private int _chosenIcon;

    private bool IsStylePage => _page is PartType.HAIR_STYLE or PartType.EYE;

    public BODY_PART GetCurSelectBodyPart() => _page is PartType.HAIR_STYLE or PartType.HAIR_COLOR ? BODY_PART.HAIR : BODY_PART.FACE;

    public void OnClickHairStyleBtn() => OpenPage(PartType.HAIR_STYLE);

    public void OnClickHairColorBtn() => OpenPage(PartType.HAIR_COLOR);

    public void OnClickEyeBtn() => OpenPage(PartType.EYE);

    public void OnClickPupilColorBtn() => OpenPage(PartType.PUPIL_COLOR);

    public void OnClickAmplifyBtn() => Zoom(closer: true);

    public void OnClickReduceBtn() => Zoom(closer: false);

    public void OnClickRandomBtn()
    {
        if (_info is null)
            return;
        var parts = new Dictionary<BODY_PART, uint>();
        RandomPart(BODY_PART.HAIR, _info.hair_style_icons.Count, _info.hair_color_icons.Count, parts);
        RandomPart(BODY_PART.FACE, _info.eye_style_icons.Count, _info.eye_color_icons.Count, parts);
        _figure?.mAvatarCtrl?.ChangeEquipParts(parts, new VocationGenderPair(_vocation, _gender));
        // The drawn part is passed on, so the mark does not depend on the figure already reporting
        // it. If none was drawn for this page, the value is 0 and the worn part is marked.
        UpdateTwoStepPanelInfo(_page, parts.GetValueOrDefault(GetCurSelectBodyPart()));
        CountDownToEntering();
    }

    /// <param name="showId">The part whose icon is marked; 0 for the one that the figure wears.</param>
    public void UpdateTwoStepPanelInfo(PartType page, uint showId)
    {
        _page = page;
        MarkPage(page);
        _icons = [];
        if (_info is not null && _figure?.mAvatarCtrl?.GetAvatartProperty() is { } worn)
        {
            _icons = new[] { _info.hair_style_icons, _info.hair_color_icons, _info.eye_style_icons, _info.eye_color_icons }[(int)page];
            _look.Type = (uint)GetCurSelectBodyPart();
            FindIconOf(showId != 0 ? showId : GetCurSelectBodyPart() == BODY_PART.HAIR ? worn.HairId : worn.FaceId);
        }

        // Two pages may have equally many icons. The count then does not change, but the cells
        // still need the new pictures, so a reload is requested.
        if (_grid.dataCount == _icons.Count)
            _grid.ReloadData();
        else
            _grid.dataCount = _icons.Count;
    }

    private void InitEditor()
    {
        _grid = FindChild<ScrollViewEx>("GridScrollView")!;
        _grid.LoopItemRefreshData = UpdateGridScrollCell;
        Action[] pages = [OnClickHairStyleBtn, OnClickHairColorBtn, OnClickEyeBtn, OnClickPupilColorBtn];
        foreach (var (button, open) in _pageButtons.Zip(pages))
            OnClick(button, open);
        OnClick("RandomButton", OnClickRandomBtn);
        OnClick("AmplifyButton", OnClickAmplifyBtn);
        OnClick("ReduceButton", OnClickReduceBtn);
    }

    private void OpenEditor()
    {
        Zoom(closer: true);
        _figure = CreateActorScene.Instance?.GetCurActor();
        (_look.Vocation, _look.Gender) = (_vocation, _gender);
        // Called directly, because OpenPage would return at once if this page was the last one
        // open. The figure and _look have to be set before.
        UpdateTwoStepPanelInfo(PartType.HAIR_STYLE, 0);
    }

    private void OpenPage(PartType page)
    {
        // Pressing the open page again does not restart the countdown either.
        if (page == _page)
            return;
        UpdateTwoStepPanelInfo(page, 0);
        CountDownToEntering();
    }

    /// <summary>
    /// Null equals no page, so it removes the marks from all four buttons.
    /// </summary>
    private void MarkPage(PartType? open)
    {
        foreach (var (page, button) in _pageButtons.Index())
            FindChild(FindChild(button), "CheckMask")?.SetActive((PartType)page == open);
    }

    /// <summary>
    /// Turns a part into the icon to mark, and takes its style and colour into _look. An unknown
    /// part marks nothing and leaves the style and colour of _look as they were.
    /// </summary>
    private void FindIconOf(uint showId)
    {
        _chosenIcon = -1;
        if (DBVocationShow.Instance?.GetDataByShowId(showId) is not { } row)
            return;
        (_look.Style, _look.ColorIdx) = (row.Style, row.ColorShowList.IndexOf(showId));
        // A part with style 3 and the second colour marks icon 2 on a style page and icon 1 on a
        // colour page.
        _chosenIcon = IsStylePage ? _look.Style - 1 : _look.ColorIdx;
    }

    private bool UpdateGridScrollCell(SceneObject cell, int index)
    {
        // The grid also requests cells beyond the last icon, to fill its last line.
        cell.SetActive(index < _icons.Count);
        if (LoadSprite(_icons.ElementAtOrDefault(index) ?? "") is { } icon)
            FindChild<Image>(cell, "IconImage")?.Sprite = icon;
        FindChild(cell, "SelectImage")?.SetActive(index == _chosenIcon);
        var clicked = cell.GetComponentInChildren<Button>(includeInactive: true)?.Clicked;
        // A cell may be filled again for another index; its earlier handler would then still
        // choose the old icon.
        clicked?.RemoveAll();
        clicked?.Add(() => OnClickIcon(index));
        return true;
    }

    private void OnClickIcon(int index)
    {
        if (index == _chosenIcon)
            return;
        // GetCellByIdx is given the index plus one: icon 2 is requested as cell 3, and no icon
        // (-1) as cell 0.
        FindChild(_grid.GetCellByIdx(_chosenIcon + 1), "SelectImage")?.SetActive(false);
        FindChild(_grid.GetCellByIdx(index + 1), "SelectImage")?.SetActive(true);
        // Set before ChangeActorShow, which reads the new style or colour from it.
        _chosenIcon = index;
        ChangeActorShow();
        CountDownToEntering();
    }

    /// <summary>A new style keeps the colour, and a new colour keeps the style.</summary>
    private void ChangeActorShow()
    {
        if (IsStylePage)
            _look.Style = _chosenIcon + 1;
        else
            _look.ColorIdx = _chosenIcon;
        // A combination without a part yields 0, and the figure then keeps what it wears.
        if (DBVocationShow.Instance?.GetShowId(_look) is > 0 and var part)
            _figure?.mAvatarCtrl?.ChangeEquipPart(GetCurSelectBodyPart(), part, new VocationGenderPair(_vocation, _gender));
    }

    private void RandomPart(BODY_PART part, int styles, int colors, Dictionary<BODY_PART, uint> drawn)
    {
        // Drawn in a copy, so that _look keeps describing the open page's part; the copy brings
        // the vocation and gender along.
        var look = new DBVocationShow.ShowSelectInfo();
        look.Copy(_look);
        (look.Type, look.Style, look.ColorIdx) = ((uint)part, Application.Random.Range(1, styles + 1), Application.Random.Range(0, colors));
        // A draw without a part adds no entry, so the figure keeps its present one.
        if (DBVocationShow.Instance?.GetShowId(look) is > 0 and var id)
            drawn[part] = id;
    }

    private void Zoom(bool closer)
    {
        // The camera positions belong to the vocation and gender, so without their row the camera
        // stays where it is.
        if (_info is not null)
            Stage?.AmplifyReduceCamera(closer, closer ? _info.amplify_camera_pos : _info.reduce_camera_pos);
    }
}
