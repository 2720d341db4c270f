/*
 * Fills a portrait from one item object, whose parts are found by child name and kept in
 * properties. Methods that show something go through Prepare, which tests the showItem flags and
 * runs InitRoleHeadItem if the part is allowed; the hide and grey methods ignore the flags and
 * call InitRoleHeadItem directly. The SetRoleHeadItem overloads fill the portrait in one call:
 * they drop old click listeners and replace or hide the previous frame and level, so that a widget
 * can be reused for another player. While there is no item object, the parts found in it are
 * missing and later calls try again.
 */
using System.Globalization;
using System.Numerics;
using Hearth;

namespace zr;

/// <summary>A player's portrait with background, frame and level.</summary>
[ScriptVisible]
public class UIRoleHeadWidget : Behaviour
{
    /// <summary>What a portrait may show, and whether it can be clicked.</summary>
    [Flags]
    [ScriptVisible]
    public enum EnumShowRoleHeadItem
    {
        RoleHeadBG = 1,
        RoleHeadIcon = 2,
        RoleHeadFrame = 4,
        RoleHeadLevel = 8,
        EnableClickEvent = 16,
    }

    /// <summary>
    /// -1 sets all bits, so everything is allowed by default. With 3 (background and icon),
    /// SetLevel tests 3 &amp; 8 = 0 and returns without showing a level.
    /// </summary>
    [Stored] public EnumShowRoleHeadItem showItem = (EnumShowRoleHeadItem)(-1);

    /// <summary>The object with the parts; if null, a copy of the shared template.</summary>
    [Stored] public SceneObject? itemInstance;
    public bool inited;

    public SceneObject? RoleHeadBG { get; set; }
    public RoundImage? RoleHead { get; set; }
    public GreyMaterialComponent? RoleHeadGreyMaterialComponent { get; set; }
    public Button? ClickButton { get; set; }
    public UIPhotoFrameWidget? UIPhotoFrameWidget { get; set; }
    public Label? LevelText { get; set; }
    public SceneObject? LvBgGO { get; set; }
    public SceneObject? PeakLvBgGO { get; set; }

    /// <summary>Finds the parts; while the shared template is not loaded, this is postponed to the next use.</summary>
    public void InitRoleHeadItem()
    {
        if (inited || (itemInstance ??= CopyTemplate())?.Transform is not { } item)
            return;
        // If a child is missing, its property keeps the value assigned earlier, which may be null.
        RoleHeadBG = item.Find("BgImage")?.SceneObject ?? RoleHeadBG;
        RoleHead = item.Find("RoleHead")?.GetComponent<RoundImage>() ?? RoleHead;
        RoleHeadGreyMaterialComponent = item.Find("RoleHead")?.GetComponent<GreyMaterialComponent>() ?? RoleHeadGreyMaterialComponent;
        ClickButton = item.Find("Button")?.GetComponent<Button>() ?? ClickButton;
        UIPhotoFrameWidget = item.Find("UIPhotoFrameWidget")?.GetComponent<UIPhotoFrameWidget>() ?? UIPhotoFrameWidget;
        LevelText = item.Find("Text")?.GetComponent<Label>() ?? LevelText;
        LvBgGO = item.Find("LvBG")?.SceneObject ?? LvBgGO;
        PeakLvBgGO = item.Find("PeakLvBG")?.SceneObject ?? PeakLvBgGO;
        inited = true;
        // Only the background gets its visibility here; the other parts stay as they are in the
        // item until a method shows or hides them.
        RoleHeadBG.SetShown(IsShowItem(EnumShowRoleHeadItem.RoleHeadBG));
    }

    public bool IsShowItem(EnumShowRoleHeadItem item) => (showItem & item) != 0;

    public void SetRoleHeadItem(Sprite? sprite)
    {
        RemoveRoleIconClickListener();
        SetRoleHead(sprite);
        HideLevel();
        HideUIPhotoFrame();
    }

    public void SetRoleHeadItem(Sprite? sprite, uint photoFrameId, Action? action = null)
    {
        // Listeners add up, so the old ones must go first; otherwise a reused portrait would also
        // run its previous action.
        RemoveRoleIconClickListener();
        SetRoleHead(sprite);
        SetUIPhotoFrame(photoFrameId);
        SetRoleIconClickListener(action);
        HideLevel();
    }

    public void SetRoleHeadItem(Sprite? sprite, uint photoFrameId, int level, bool isPeak = false, Action? action = null)
    {
        // This overload hides the level, so SetLevel has to follow it. Without the RoleHeadLevel
        // flag, SetLevel returns early and the level stays hidden.
        SetRoleHeadItem(sprite, photoFrameId, action);
        SetLevel(level, isPeak);
    }

    public void ShowRoleHeadBG()
    {
        if (Prepare(EnumShowRoleHeadItem.RoleHeadBG))
            RoleHeadBG.SetShown(true);
    }

    public void HideRoleHeadBG()
    {
        InitRoleHeadItem();
        RoleHeadBG.SetShown(false);
    }

    public void SetRoleHead(Sprite? sprite)
    {
        if (Prepare(EnumShowRoleHeadItem.RoleHeadIcon))
            RoleHead.SetPicture(sprite);
    }

    public void SetRoleIconClickListener(Action? action)
    {
        if (Prepare(EnumShowRoleHeadItem.EnableClickEvent) && action is not null)
            ClickButton?.Clicked.Add(action);
    }

    public void RemoveRoleIconClickListener() => ClickButton?.Clicked.RemoveAll();

    /// <returns>True if the frame is shown or loading.</returns>
    public bool SetUIPhotoFrame(uint photoFrameId)
    {
        if (!Prepare(EnumShowRoleHeadItem.RoleHeadFrame))
            return false;
        UIPhotoFrameWidget.SetShown(true);
        // An id of 0 or an unknown one empties the frame and gives false. HideUIPhotoFrame does
        // not reset the id, so setting the same one again gives true without a new load.
        return UIPhotoFrameWidget?.SetModelId(photoFrameId) ?? false;
    }

    public void HideUIPhotoFrame()
    {
        InitRoleHeadItem();
        UIPhotoFrameWidget.SetShown(false);
    }

    public void SetLevel(int level, bool isPeak = false)
    {
        if (!Prepare(EnumShowRoleHeadItem.RoleHeadLevel))
            return;
        LevelText?.Text = level.ToString(CultureInfo.InvariantCulture);
        LevelText.SetShown(true);
        // The two backgrounds exclude each other: a peak level shows PeakLvBgGO, any other level
        // LvBgGO.
        LvBgGO.SetShown(!isPeak);
        PeakLvBgGO.SetShown(isPeak);
    }

    public void HideLevel()
    {
        InitRoleHeadItem();
        LevelText.SetShown(false);
        LvBgGO.SetShown(false);
        PeakLvBgGO.SetShown(false);
    }

    public void SetRoleHeadGrey(bool value)
    {
        InitRoleHeadItem();
        RoleHeadGreyMaterialComponent?.IsGrey = value;
    }

    /// <summary>
    /// Call this after SetUIPhotoFrame, because a different frame id resets the frame to colour.
    /// </summary>
    public void SetPhotoFrameGrey(bool value)
    {
        InitRoleHeadItem();
        UIPhotoFrameWidget?.SetGrey(value);
    }

    public void SetRoleHeadAndPhotoFrameGrey(bool value)
    {
        SetRoleHeadGrey(value);
        SetPhotoFrameGrey(value);
    }

    protected override void OnCreated() => InitRoleHeadItem();

    /// <summary>False if this portrait may not show the part.</summary>
    private bool Prepare(EnumShowRoleHeadItem item)
    {
        // The result depends on the flag alone: it can be true while the item is still missing, so
        // callers must allow for null parts. A part that is not allowed does not cause a search or
        // a copy.
        if (IsShowItem(item))
            InitRoleHeadItem();
        return IsShowItem(item);
    }

    private SceneObject? CopyTemplate()
    {
        if (AssemblyBridge.Instance.ComponentEmployer?.GetRoleHeadItemSceneObj() is not { } item)
            return null;
        // The parent comes first, because the local values set next are relative to it.
        item.Transform.SetParent(Transform);
        item.Transform.LocalPosition = Vector3.Zero;
        item.Transform.LocalScale = Vector3.One;
        item.Transform.LocalRotation = Quaternion.Identity;
        item.SetActive(true);
        return item;
    }
}
