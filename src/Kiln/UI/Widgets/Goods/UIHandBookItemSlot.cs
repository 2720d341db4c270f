/*
 * Fills one handbook entry on its owner's calls. SetHandBookInfo resets the slot and then sets the
 * name, the stars, the full mark and the id that a click reports. The picture is requested
 * separately and has to come afterwards, since a reset discards it. OnCreated finds missing parts
 * and hooks up the toggle, and both it and OnDestroyed call Reset, which releases the loaded
 * picture.
 */
using System.Collections;
using Hearth;
using KilnEngine;

namespace zr.ui;

/// <summary>An entry of the handbook, with picture, name and stars. It is grey if it has too few stars.</summary>
[ScriptVisible]
public class UIHandBookItemSlot : Behaviour
{
    // Parts that the template leaves unset are found or added.
    [Stored] public Label? handbookName;
    [Stored] public RawImage? handbookPicture;
    [Stored] public Image? handbookBorder;
    [Stored] public SceneObject? handbookInactiveMark;
    [Stored] public List<SceneObject> firstFiveStars = [];
    [Stored] public SceneObject? moreThanFiveStars;
    [Stored] public Label? moreThanFiveStarsCount;
    [Stored] public SceneObject? handbookFullMark;
    [Stored] public Toggle? handbookToggle;
    [Stored] public RedPoint? redPoint;
    [Stored] public SceneObject? activateEff;
    [Stored] public SceneObject? upgradeEff;

    /// <summary>Called with the entry's id when its toggle is switched on; the result is ignored.</summary>
    public Func<int, bool>? OnHandBookItemClick;

    private SceneObject? _starPanel;
    /// <summary>
    /// The slot owns this handle and destroys it on a reset, or when another load for the same
    /// entry finishes.
    /// </summary>
    private AssetResource? _pictureHandle;
    private int _id;
    /// <summary>
    /// OnCreated replaces this with the configured number; 1 applies until then.
    /// </summary>
    private int _leastStars = 1;

    /// <summary>Counts resets: a picture requested before the last one belongs to another entry.</summary>
    private int _resets;

    public void Reset()
    {
        // Makes loads that are still under way stale, so that their results are destroyed on
        // arrival.
        _resets++;
        Show(handbookInactiveMark, false);
        firstFiveStars.ForEach(star => Show(star, false));
        Show(_starPanel, false);
        ShowManyStars(false);
        SetHandBookFull(false);
        SetActivateEff(false);
        // The texture is taken off before its handle is destroyed below, so that the picture is
        // not left with a released one.
        handbookPicture?.Texture = null;
        Show(handbookPicture?.SceneObject, false);
        _pictureHandle?.destroy();
        _pictureHandle = null;
    }

    /// <param name="selected">Ignored.</param>
    public void SetHandBookInfo(int id, string name, int stars, bool full, bool selected)
    {
        // Has to come first, because it hides the stars and marks that the next calls show.
        Reset();
        SetHandBookName(name);
        SetHandBookStars(stars);
        SetHandBookFull(full);
        _id = id;
    }

    public void SetHandBookName(string name) => handbookName?.Text = name;

    /// <summary>Does nothing while the slot is hidden.</summary>
    public void SetHandBookPicture(string picturePath)
    {
        if (SceneObject.ActiveInHierarchy && ResourceLoader.Instance is { } loader)
            StartRoutine(LoadHandbookAssetAsync(loader, picturePath));
    }

    public void SetHandBookPicture(Texture? picture) => handbookPicture?.Texture = picture;

    public RawImage? GetHandBookPicture() => handbookPicture;

    public void SetHandBookBorder(Sprite? border) => handbookBorder?.Sprite = border;

    /// <summary>If there are more stars than places, one star and their number are shown.</summary>
    public void SetHandBookStars(int stars)
    {
        // With five places and a least number of 1, 3 stars show the panel with three lit, 5 still
        // fit the panel, 7 show the single star with the number 7, and 0 makes the entry grey and
        // hides the panel.
        var (isActive, areMany) = (stars >= _leastStars, stars > firstFiveStars.Count);
        SetHandBookActive(isActive);
        Show(_starPanel, isActive && !areMany);
        if (!isActive)
            return;
        foreach (var (place, star) in firstFiveStars.Index())
        {
            Show(star, !areMany);
            // Places count from zero, so 3 stars light places 0, 1 and 2.
            Show(star.Transform.Find("Star")?.SceneObject, place < stars);
        }
        ShowManyStars(areMany);
        moreThanFiveStarsCount?.Text = $"{stars}";
    }

    public void SetHandBookActive(bool isActive)
    {
        Show(handbookInactiveMark, !isActive);
        SetGrey(!isActive);
    }

    /// <summary>
    /// The material component is added on first use, even if the call only takes the grey away.
    /// </summary>
    public void SetGrey(bool is_grey) => handbookPicture?.SceneObject.GetOrAddComponent<RawImageGreyMaterialComponent>().IsGrey = is_grey;

    public void SetHandBookFull(bool full) => Show(handbookFullMark, full);

    public void SetToggleEnabled(bool bRet) => handbookToggle?.Enabled = bRet;

    /// <summary>Always causes a change, so that switching on reports a click.</summary>
    public void SetToggleOn(bool isOn)
    {
        handbookToggle?.IsOn = !isOn;
        handbookToggle?.IsOn = isOn;
    }

    public void SetRedPointID(uint redPointID) => redPoint?.PointKey = redPointID;

    public void SetActivateEff(bool show) => Restart(activateEff, show);

    public void SetUpgradeEff(bool show) => Restart(upgradeEff, show);

    protected override void OnCreated()
    {
        _leastStars = GameConstHelper.GetInt("HANDBOOK_MIN_STAR");
        FindParts();
        // The id is read when the toggle changes, so this one handler also serves entries that are
        // set later.
        handbookToggle?.Changed.Add(isOn =>
        {
            if (isOn)
                OnHandBookItemClick?.Invoke(_id);
        });
        // Only a red point added here takes its offset from the constants; one from the template
        // keeps its own.
        if (redPoint is null)
        {
            redPoint = SceneObject.AddComponent<RedPoint>();
            redPoint.DeltaX = GameConstHelper.GetInt("HANDBOOK_RED_POINT_DELTA_X");
            redPoint.DeltaY = GameConstHelper.GetInt("HANDBOOK_RED_POINT_DELTA_Y");
        }
        // Comes after FindParts, so that the parts just found are hidden too.
        Reset();
    }

    protected override void OnDestroyed() => Reset();

    private static void Show(SceneObject? part, bool isShown) => SceneObjectHelper.SetActive(part, isShown);

    private SceneObject? Part(string path) => Transform.Find(path)?.SceneObject;

    private void FindParts()
    {
        handbookName ??= Part("Name")?.GetComponent<Label>();
        handbookPicture ??= Part("Picture")?.GetComponent<RawImage>();
        handbookBorder ??= Part("bg")?.GetComponent<Image>();
        handbookInactiveMark ??= Part("NotText");
        moreThanFiveStars ??= Part("Layout/StarPanel2/StarBg_1");
        moreThanFiveStarsCount ??= Part("Layout/StarPanel2/Text")?.GetComponent<Label>();
        handbookFullMark ??= Part("Layout/Max");
        handbookToggle ??= GetComponent<Toggle>();
        activateEff ??= Part("EF_UI_tujian_shengxing");
        upgradeEff ??= Part("EF_UI_tujian_jihuo");
        _starPanel = Part("Layout/StarPanel");
        // The star places are taken from the panel only if the template lists none. They keep the
        // order of the panel's children, which is the order in which they are lit.
        if (firstFiveStars.Count == 0 && _starPanel?.Transform is { } panel)
            firstFiveStars.AddRange(Enumerable.Range(0, panel.ChildCount).Select(place => panel.GetChild(place).SceneObject));
    }

    private void ShowManyStars(bool isShown)
    {
        Show(moreThanFiveStars, isShown);
        Show(moreThanFiveStarsCount?.SceneObject, isShown);
    }

    /// <summary>
    /// Both effects are hidden first, so at most one is visible, and one that is already active is
    /// switched off and on again. Hiding either effect therefore hides the other as well.
    /// </summary>
    private void Restart(SceneObject? effect, bool isShown)
    {
        Show(activateEff, false);
        Show(upgradeEff, false);
        Show(effect, isShown);
    }

    private IEnumerator LoadHandbookAssetAsync(ResourceLoader loader, string path)
    {
        // Keeps the count from before the load; if a reset happens while the asset is loading, the
        // two numbers differ and the result is dropped.
        var (handle, resets) = (new AssetResource(), _resets);
        yield return loader.load_asset(path, typeof(Texture), handle);
        if (resets != _resets)
        {
            handle.destroy();
            yield break;
        }
        // Two requests without a reset between them both get here, and the later arrival replaces
        // the earlier one.
        _pictureHandle?.destroy();
        _pictureHandle = handle;
        // The handle is already stored at this point, so an asset that is not a texture is still
        // released by the next reset.
        if (handle.asset_ is not Texture picture)
            yield break;
        SetHandBookPicture(picture);
        Show(handbookPicture?.SceneObject, true);
    }
}
