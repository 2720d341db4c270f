using System.Collections;
using Hearth;
using Kiln;
using KilnEngine;

namespace zr;

/// <summary>Where an icon is stored.</summary>
[ScriptVisible]
public class IconInfo
{
    public string MainTexturePath = "";

    /// <summary>In fractions of the picture, from its lower left corner.</summary>
    public Rect IconRect;
}

/// <remarks>Finds and loads the icons of goods.</remarks>
public static partial class GoodsHelper
{
    private const uint FallbackIcon = 0;
    private const uint LastLoadId = 1_000_000;

    /// <summary>Ids of running loads that are still wanted.</summary>
    private static readonly HashSet<uint> _loadingIconIds = [];
    private static uint _iconLoadId = 1;

    static GoodsHelper() => Singletons.Register(() =>
    {
        _loadingIconIds.Clear();
        _iconLoadId = 1;
    });

    public static uint GetGoodsIconId(uint gid) => GetGoodsIconIdByGid(gid) is not 0 and var icon ? IconForLocalPlayer(icon) : 0;

    /// <summary>An unknown icon gets the place of icon 0.</summary>
    public static IconInfo GetIconInfo(uint icon_id)
    {
        var info = new IconInfo();
        if (ResourcePreprocessor.Instance.IconConfig is not { } icons)
            return info;
        var id = icons.IconList.ContainsKey(icon_id) ? icon_id : FallbackIcon;
        info.IconRect = icons.IconList.GetValueOrDefault(id);
        info.MainTexturePath = icons.MainTexIconList.FirstOrDefault(page => page.Value.Contains(id)).Key ?? "";
        return info;
    }

    public static uint GetGoodsIconTexutreByTypeId(uint id, RawImage raw_img) => GetGoodsIconTextureByIconId(GetGoodsIconId(id), raw_img);

    /// <summary>Hides the image until the icon is loaded. Returns an id with which to cancel the load; 0 for icon 0.</summary>
    public static uint GetGoodsIconTextureByIconId(uint icon_id, RawImage raw_img)
    {
        if (icon_id == 0)
            return 0;
        var load = _iconLoadId = (_iconLoadId % LastLoadId) + 1;
        _loadingIconIds.Add(load);
        raw_img.SceneObject.SetActive(false);
        if (MainGame.GetGlobalComp() is { } loader)
            loader.StartRoutine(LoadIcon(loader, icon_id, raw_img, load));
        return load;
    }

    public static void RemoveLoadGoodsIcon(uint load_icon_id) => _loadingIconIds.Remove(load_icon_id);

    /// <summary>Some icons depend on the local player's vocation and gender.</summary>
    internal static uint IconForLocalPlayer(uint icon)
    {
        var player = LocalPlayerManager.Instance.LocalActorAttribute;
        return DBManager.Instance.GetDB<DBGoodsVocationIcon>()?.GetOneInfo(icon)?.GetIconId(player.Vocation, player.Gender) ?? icon;
    }

    private static IEnumerator LoadIcon(ResourceLoader loader, uint icon, RawImage image, uint load)
    {
        var info = GetIconInfo(icon);
        var handle = new AssetResource();
        if (image.IsAlive() && info.MainTexturePath.Length > 0)
            yield return loader.load_asset(info.MainTexturePath, typeof(Texture), handle);
        if (!_loadingIconIds.Remove(load) || !image.IsAlive() || handle.asset_ is not Texture page)
        {
            handle.destroy();
            yield break;
        }
        image.Texture = page;
        image.UvRect = info.IconRect;
        image.SceneObject.SetActive(true);
        ResourceUtilEx.Instance?.host_res_to_gameobj(image.SceneObject, handle);
    }
}
