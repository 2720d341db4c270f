/*
 * Loads the page, then fills its three widgets in turn as a routine that the caller must run. Two
 * widgets receive figures loaded here, while UIModelHelper loads its own by name. The close button
 * destroys the page's root.
 */
using System.Collections;
using Hearth;
using KilnEngine;
using zr.ui.wui;

namespace Kiln.Gallery;

/// <summary>Shows figures in the three ways that need no backdrop.</summary>
public static class FiguresPage
{
    public static IEnumerator Show()
    {
        var (page, pictured, placed) = (new TemplateResource(), new TemplateResource(), new TemplateResource());
        var loader = ResourceLoader.Instance!;
        // The handle's obj_ is read only after this wait, since the load fills it.
        yield return loader.load_template("Assets/Res/L_UI/Kit/Figures.template", page);
        var root = page.obj_!;
        var canvas = root.GetComponent<Canvas>()!;
        (canvas.Mode, canvas.Camera) = (CanvasMode.Camera, UIMainCtrl.MainCam);
        UIHelper.FindChild(root, "CloseButton")!.GetComponent<Button>()!.Clicked.Add(() => EngineObject.Destroy(root));

        yield return loader.load_template("Assets/Res/L_Avatar/Warden_m.template", pictured);
        root.GetComponentInChildren<UIPreviewTexture>()!.SetSceneObject(pictured.obj_);
        yield return loader.load_template("Assets/Res/L_Avatar/Shard_w.template", placed);
        root.GetComponentInChildren<UIPreviewModel>()!.SetSceneObject(placed.obj_);
        // Nothing waits for this load, so the routine may end before the third figure appears.
        root.GetComponentInChildren<UIModelHelper>()!.LoadTemplateAsync("L_Avatar/Emberwright_w", null);
    }
}
