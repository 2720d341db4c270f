using System.Collections;
using System.Globalization;
using System.Xml.Linq;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Loads resources shared by many windows once: the positions of goods icons, and the backdrops of model previews.</summary>
[ScriptVisible]
public sealed class ResourcePreprocessor : Singleton<ResourcePreprocessor>
{
    private const string BackdropList = "GAME_UI_SCENE_TEMPLATES";

    private bool _hasLoaded;

    /// <summary>Null until the file is read.</summary>
    public WXIconAsset? IconConfig { get; private set; }

    /// <summary>Loads the shared resources; later calls do nothing.</summary>
    public void LoadResources()
    {
        if (_hasLoaded)
            return;
        _hasLoaded = true;
        var host = MainGame.GetGlobalComp()!;
        host.StartRoutine(LoadIcons(host));
        host.StartRoutine(LoadBackdrops(host));
    }

    /// <summary>Does nothing: the loaded resources stay for the next login.</summary>
    public void Reset()
    {
    }

    private IEnumerator LoadIcons(ResourceLoader loader)
    {
        var handle = new AssetResource();
        yield return loader.load_asset(UIDynamicTemplateCfg.NEW_UI_GOODS_PACK_ASSET, typeof(TextAsset), handle);
        if (handle.asset_ is not TextAsset file)
            yield break;
        var text = CommonTool.BytesToUtf8(file.Bytes);
        handle.destroy();
        IconConfig = new WXIconAsset();
        if (text.Length > 0)
            ReadIcons(XDocument.Parse(text), IconConfig);
    }

    /// <remarks>An error in the file ends the reading; everything before it is kept.</remarks>
    private static void ReadIcons(XDocument file, WXIconAsset icons)
    {
        foreach (var picture in file.Element("MainIconTextures")?.Elements("MainIconTexture") ?? [])
        {
            var ids = new List<uint>();
            foreach (var icon in picture.Elements())
            {
                var id = uint.Parse(Read(icon, "Id"), CultureInfo.InvariantCulture);
                icons.IconList.Add(id, new Rect(Number(icon, "x"), Number(icon, "y"), Number(icon, "width"), Number(icon, "height")));
                ids.Add(id);
            }
            icons.MainTexIconList.Add(Read(picture, "MainTexturePath"), ids);
        }
    }

    private static string Read(XElement element, string name) =>
        element.Attribute(name)?.Value ?? throw new InvalidDataException($"an icon entry has no \"{name}\"");

    private static float Number(XElement element, string name) => float.Parse(Read(element, name), CultureInfo.InvariantCulture);

    private static IEnumerator LoadBackdrops(ResourceLoader loader)
    {
        var root = new SceneObject("UISceneList") { KeptAcrossScenes = true };
        foreach (var name in GameConstHelper.GetStringList(BackdropList))
        {
            var handle = new TemplateResource();
            yield return loader.load_template($"Assets/Res/L_Map/Templates/{name}.template", handle);
            if (!handle.obj_.IsAlive())
                continue;
            handle.obj_.Transform.SetParent(root.Transform);
            UISceneManager.Instance.AddScene(name, handle.obj_);
        }
    }
}
