/*
 * Loads and shows the goods' icon, either a region of a texture or an effect icon played as
 * frames. RefreshIcon starts ShowAsync if the wanted icon differs from the last one. When the
 * asset arrives, ShowAsync drops it if it is out of date, or else takes over the handle and lets
 * ShowIcon set texture, size and animation. ClearIcon hides the image and leaves a flag for loads
 * still under way, and ReleaseIcon gives up the handle. Greying swaps the coloured material for a
 * grey copy.
 */
using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;
using zr.ui.wui;

namespace zr.ui;

/// <remarks>The icon: loading, animation and greying.</remarks>
public partial class UIItemNewSlot
{
    /// <summary>
    /// Differs from ordinary numbers, so that even icon 0 counts as new at the first refresh.
    /// </summary>
    private const uint NoIcon = uint.MaxValue;
    private const float IconSize = 80, EffectIconSize = 55;

    /// <summary>1 is full colour, 0 grey.</summary>
    private const string GreyValue = "_Grey";

    /// <summary>How the frames of all effect icons are played.</summary>
    private readonly record struct FlipBook(
        uint Count, float Width, float Height, float StepX, float StepY, uint Columns, float Interval, bool IsLoop, uint Start);

    /// <summary>
    /// True once the shared constants have been read, so that later calls skip them.
    /// </summary>
    public static bool m_is_load_effectIcon;
    private static FlipBook _flipBook;

    /// <summary>The icon's material in colour; null until the icon is first greyed.</summary>
    public Material? mTextureMaterial;

    /// <summary>
    /// A copy that belongs to this slot; SetGrey destroys it when a newer copy takes its place.
    /// </summary>
    private Material? _greyMaterial;
    private AssetResource? _iconHandle;
    /// <summary>
    /// Set by ClearIcon and unset when a load starts. A load that finishes while it is set leaves
    /// the image hidden and empty.
    /// </summary>
    private bool _wasCleared;

    /// <summary>The icon whose load was started last.</summary>
    public uint GoodsIcon { get; private set; } = NoIcon;

    public static void InitEffectIconParam()
    {
        if (m_is_load_effectIcon)
            return;
        m_is_load_effectIcon = true;
        _flipBook = new FlipBook(
            GameConstHelper.GetUint("GAME_GOODS_EFFECT_ICON_FRAME_COUNT"),
            GameConstHelper.GetFloat("GAME_GOODS_EFFECT_ICON_FRAME_WIDTH"),
            GameConstHelper.GetFloat("GAME_GOODS_EFFECT_ICON_FRAME_HEIGHT"),
            GameConstHelper.GetFloat("GAME_GOODS_EFFECT_ICON_FRAME_RECT_X"),
            GameConstHelper.GetFloat("GAME_GOODS_EFFECT_ICON_FRAME_RECT_Y"),
            GameConstHelper.GetUint("GAME_GOODS_EFFECT_ICON_FRAME_COL_NUM"),
            GameConstHelper.GetFloat("GAME_GOODS_EFFECT_ICON_FRAME_INTERVAL"),
            GameConstHelper.GetString("GAME_GOODS_EFFECT_ICON_FRAME_IS_LOOP") == "1",
            GameConstHelper.GetUint("GAME_GOODS_EFFECT_ICON_FRAME_START_FRAME"));
    }

    public void GoodsTexturePixelPerfect() => MainTexture?.SetNativeSize();

    public void SetGrey(bool is_grey)
    {
        SetEffectRootVisiable(!is_grey);
        TintArrows(is_grey ? new Color(0.5f, 0.5f, 0.5f, 1) : Color.White);
        if (!is_grey)
        {
            // Before the first greying this is null, and Paint then leaves the materials alone.
            Paint(mTextureMaterial);
        }
        else if (MainTexture is not null && MainTexture.Material != _greyMaterial)
        {
            // Only the first material is remembered as the coloured one, while the copy is made
            // from whatever the image has now.
            mTextureMaterial ??= MainTexture.Material;
            var older = _greyMaterial;
            _greyMaterial = new Material(MainTexture.Material);
            _greyMaterial.SetFloat(GreyValue, 0);
            Paint(_greyMaterial);
            // Comes after Paint, so that the quality image no longer uses the old copy when it is
            // destroyed.
            Destroy(older);
        }
    }

    private static DBGoodsEffectIcon.DBGoodsEffectIconItem? EffectIconOf(uint icon) =>
        DBManager.Instance.GetDB<DBGoodsEffectIcon>()?.GetOneInfo(icon);

    private void Paint(Material? material)
    {
        if (material is null)
            return;
        MainTexture?.Material = material;
        mQualityImage?.Material = material;
    }

    private void TintArrows(Color color)
    {
        mEquipUpSpr?.Color = color;
        mEquipDownSpr?.Color = color;
    }

    private void ClearGrey()
    {
        Paint(mTextureMaterial);
        // Forgotten so that the next greying remembers the material that the image has by then.
        mTextureMaterial = null;
        MainTexture?.Material.SetFloat(GreyValue, 1);
        mQualityImage?.Material.SetFloat(GreyValue, 1);
        TintArrows(Color.White);
    }

    private void RefreshIcon()
    {
        if (GoodsIcon == _goods.IconId)
            return;
        GoodsIcon = _goods.IconId;
        RefreshCircleBkgVisiable();

        // Runs on the root, so that it continues while the slot is hidden.
        UIManager.Instance.MainCtrl?.StartRoutine(ShowAsync(GoodsIcon));
    }

    private IEnumerator ShowAsync(uint icon)
    {
        _wasCleared = false;
        // The local player may get a different icon. GoodsIcon takes that number, because the
        // check after the load compares against it.
        GoodsIcon = icon = GoodsHelper.IconForLocalPlayer(icon);
        var effect = EffectIconOf(icon);
        // Stays null for an effect icon, which is how ShowIcon tells the two kinds apart.
        var place = effect is null ? GoodsHelper.GetIconInfo(icon) : null;
        // Without a path or a loader the routine ends before a handle exists, and the image stays
        // as it was.
        if ((effect?.EffectImagePath ?? place?.MainTexturePath) is not { Length: > 0 } path || ResourceLoader.Instance is not { } loader)
            yield break;
        var handle = new AssetResource();
        yield return loader.load_asset(path, typeof(Texture), handle);

        // Of two effect icons, the one that arrives last is shown.
        var isOvertaken = GoodsIcon != icon && (effect is null || EffectIconOf(GoodsIcon) is null);
        // The routine runs on the root and can outlive the slot, so the slot is tested again after
        // the wait. A handle that is not taken over has to be destroyed here.
        if (isOvertaken || !this.IsAlive() || handle.asset_ is null)
        {
            handle.destroy();
            yield break;
        }
        // The former handle is released only now, so that the former icon can stay visible while
        // the new one loads.
        ReleaseIcon();
        _iconHandle = handle;
        if (MainTexture is not null)
            ShowIcon(MainTexture, handle.asset_ as Texture, place);

        // A slot that was never shown gets no event when it is destroyed, so the handle is also released with its object.
        if (!_wasCreated)
            ResourceUtilEx.Instance?.host_res_to_gameobj(SceneObject, handle);
    }

    /// <param name="place">Null for an effect icon.</param>
    private void ShowIcon(RawImage image, Texture? texture, IconInfo? place)
    {
        if (_wasCleared)
            image.SetShown(false);
        // The texture is not used in this case, but the slot keeps the handle until the next
        // ReleaseIcon.
        if (_wasCleared || ItemInfo is null)
        {
            image.Texture = null;
            return;
        }

        image.Texture = texture;
        if (place is null)
        {
            // The animation is added with the first effect icon and kept for later ones.
            Play(mUITexture_frameAnim ??= image.SceneObject.GetOrAddComponent<WUIFrameAnimation>());
        }
        else
        {
            // Switched off so that the frames of a former effect icon do not go on over a plain
            // one.
            mUITexture_frameAnim?.Enabled = false;
            image.UvRect = place.IconRect;
        }
        // One number gives both sides, so the icon is a square of 55 or 80.
        image.Transform.Rect?.SizeDelta = new Vector2(place is null ? EffectIconSize : IconSize);
        image.SetShown(true);
        image.Enabled = true;
    }

    private static void Play(WUIFrameAnimation frames)
    {
        // Has to come first, since the flip book holds only zeros until the constants are read.
        // The assignment below goes by position, so its targets must keep the order of FlipBook's
        // parameters.
        InitEffectIconParam();
        (frames.FrameCount, frames.OneFrameWidth, frames.OneFrameHeight, frames.RectXSpace, frames.RectYSpace,
            frames.ColNum, frames.FrameInterval, frames.IsLoop, frames.StartFrame) = _flipBook;
        frames.Enabled = true;
        frames.InitFrame(0);
    }

    private void ClearIcon()
    {
        // Makes the next refresh load the icon again, even if the goods are the same; this holds
        // without a live image too.
        GoodsIcon = NoIcon;
        if (!MainTexture.IsAlive())
            return;
        _wasCleared = true;
        MainTexture.Texture = null;
        MainTexture.SetShown(false);
        MainTexture.Enabled = false;
        mUITexture_frameAnim?.Enabled = false;
    }

    private void ReleaseIcon()
    {
        _iconHandle?.destroy();
        _iconHandle = null;
    }
}
