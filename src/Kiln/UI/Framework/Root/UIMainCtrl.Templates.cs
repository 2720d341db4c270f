/*
 * Turns a template into a usable window in one coroutine, CreateWindowFromTemplate. It loads the
 * template into the layer that RootOf picks, sets up canvas and scaler through PlaceOnScreen,
 * stores the object on the window, waits for the shared widgets and places them, and lastly fires
 * UILOADDONE. If the object is missing after either wait, the window goes to GiveUpLoading and the
 * event is not fired. RefitAll later adjusts the scalers of existing windows when the screen size
 * changes.
 */
using System.Collections;
using System.Numerics;
using ClientEventType.wui;
using Hearth;
using KilnEngine;

namespace zr.ui.wui;

/// <summary>Loads the template of a window and fits it to the screen.</summary>
public partial class UIMainCtrl
{
    /// <summary>Reference widths that templates may keep; all others get the usual size.</summary>
    private const float LargeWidth = 1920;
    private const float MediumWidth = 1334;

    private static readonly Vector2 _usualSize = new(1280, 720);

    /// <summary>Reference size for windows that are drawn smaller on a computer's large screen.</summary>
    private static readonly Vector2 _smallerSize = new(1500, 750);
    private static readonly string[] _smallerOnComputers =
    [
        "UIPCMainmapWindow", "UIMainmapPlayerInfoWindow", "UIWingEnhanceInstanceWindow", "UIActivityEntryWindow", "UIStatisticsWindow",
        "UIEvilRectWindow",
    ];

    public IEnumerator CreateWindowFromTemplate(string wndName, UIBaseWindow baseWin)
    {
        if (Delay > 0)
            yield return new WaitForSeconds(Delay);

        var template = baseWin.mTemplateName;
        var path = $"{UIResPrefix}{template}.template";
        var handle = new TemplateResource();
        yield return StartRoutine(ResourceLoader.Instance!.load_template(
            path, handle, cache_global_bundle: wndName == GlobalConfig.MainPanel, parent: RootOf(wndName)));
        if (!handle.obj_.IsAlive())
        {
            UIManager.Instance.GiveUpLoading(baseWin, $"there is no template {path}");
            yield break;
        }

        PlaceOnScreen(handle.obj_, wndName, template, out var currencyScale);
        baseWin.CurrencyScale = currencyScale;
        // Remembers the first show parameter, against which the shared widgets later decide
        // whether they must be rebuilt.
        baseWin.Param1_str = TextOf(baseWin.ShowParam, 0);
        // Must be set before PlaceSharedWidgets runs, which returns without adding anything while
        // mUIObject is null.
        baseWin.mUIObject = handle.obj_;
        yield return LoadSharedWidgets();
        // Loading the shared widgets can take several frames, in which the window's object may be
        // destroyed, so it is checked a second time.
        if (!handle.obj_.IsAlive())
        {
            UIManager.Instance.GiveUpLoading(baseWin, "it was destroyed while it was loading");
            yield break;
        }
        PlaceSharedWidgets(baseWin, isNew: true);
        ClientEventManager<UICoreEvent>.Instance.FireEvent(UICoreEvent.UILOADDONE, new ClientEventBaseArgs(baseWin));
    }

    private static void PlaceOnScreen(SceneObject root, string wndName, string template, out float currencyScale)
    {
        var canvas = Need<Canvas>(root, "canvas", wndName);
        canvas.Mode = CanvasMode.Camera;
        canvas.Camera = MainCam;
        canvas.SortingLayer = "Default";
        // Invisible until the window is filled.
        canvas.Enabled = false;
        Need<GraphicRaycaster>(root, "canvas raycaster", wndName);
        currencyScale = FitToScreen(Need<CanvasScaler>(root, "canvas scalar", wndName), template);

        root.Transform.LocalPosition = Vector3.Zero;
        root.Transform.LocalScale = Vector3.One;
        SceneObjectHelper.SetActive(root, true);
        root.Name = root.Name.Replace("(Clone)", "");
    }

    /// <returns>The template's reference width, relative to that of the largest templates.</returns>
    private static float FitToScreen(CanvasScaler scaler, string template)
    {
        // Read before the reference size is replaced below, because the returned scale belongs to
        // the template's own width: 1920 gives 1, 1334 gives about 0.69. A template 1600 wide is
        // set to 1280 by 720 but still returns about 0.83.
        var width = scaler.ReferenceResolution.X;
        scaler.Mode = CanvasScaleMode.ScaleWithScreen;
        scaler.PixelsPerUnit = 100;
        if (width != LargeWidth && width != MediumWidth)
            scaler.ReferenceResolution = _usualSize;
        // Comes after the width rule so that it wins: on a computer a listed template gets 1500 by
        // 750 even if its own width is 1920.
        if (Const.IsPCRelease && _smallerOnComputers.Contains(template))
            scaler.ReferenceResolution = _smallerSize;
        scaler.Match = CanvasFit.ScreenMatch;
        return width / LargeWidth;
    }

    /// <summary>Fits all windows to the current size of the program's window, except the loading screen, which always keeps its height.</summary>
    internal void RefitAll()
    {
        foreach (var layer in (Transform?[])[HudRoot, NormalRoot, PopRoot, MainCam?.Transform])
            foreach (var scaler in layer?.SceneObject.GetComponentsInChildren<CanvasScaler>(includeInactive: true) ?? [])
                scaler.Match = CanvasFit.ScreenMatch;
    }

    private static T Need<T>(SceneObject root, string what, string wndName) where T : Component
    {
        // A missing component is logged and added, so callers can use the result without a null
        // check and a faulty template still gives a window.
        if (root.GetComponent<T>() is { } own)
            return own;
        GameDebug.LogError($"ui not have {what} {wndName}");
        return root.AddComponent<T>();
    }

    /// <summary>A show parameter as text; empty if missing.</summary>
    private static string TextOf(object?[]? param, int index) =>
        param is not null && index >= 0 && index < param.Length ? param[index]?.ToString() ?? "" : "";
}
