using System.Collections;
using Hearth;
using KilnEngine;
using zr.ui.wui;

namespace Kiln.Gallery;

/// <summary>Shows the widgets that no window of the world uses. A page is a template and a script module that runs it.</summary>
public static class WidgetPages
{
    public const string Lists = "ListsPage", Pagers = "PagersPage", Texts = "TextsPage", Slots = "SlotsPage";

    public static IEnumerator Show(string name)
    {
        var page = new TemplateResource();
        yield return ResourceLoader.Instance!.load_template($"Assets/Res/Gallery/Widgets/{name}.template", page);
        var root = page.obj_!;
        root.Name = name;
        var canvas = root.GetComponent<Canvas>()!;
        (canvas.Mode, canvas.Camera) = (CanvasMode.Camera, UIMainCtrl.MainCam);
        UIHelper.FindChild(root, "CloseButton")!.GetComponent<Button>()!.Clicked.Add(() => EngineObject.Destroy(root));

        var scripts = LuaScriptMgr.Instance;
        scripts.CallLuaFunction((LuaTable?)scripts.Require("Gallery.Cards", false), "Fill", root, scripts.Require("Gallery." + name, false));
    }
}
