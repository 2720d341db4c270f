/*
 * Puts a second canvas with its own picture over the loading window, but only while AuditManager
 * is open and the platform name is ios. ShowLoadingBK and UnInitUI drive it through
 * SetLoadingImage, which builds the overlay on the first show and swaps the picture against the
 * progress bar and its text. Hiding switches off only the picture; the canvas object stays for
 * later shows.
 */
using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>Shows another picture over the loading screen while a store reviews the program.</summary>
public partial class UILoadingWindow
{
    private const int OverlayOrder = 10001;

    private static readonly Vector2 _overlaySize = new(1334, 750);

    private SceneObject? _overlay;
    private SceneObject? _overlayPicture;

    public void SetLoadingImage(bool isShow, bool needDestroy)
    {
        if (!AuditManager.Instance.Open || GlobalConfig.Instance.PlatformName != "ios")
            return;
        if (isShow && !_overlay.IsAlive())
            MakeOverlay();
        SceneObjectHelper.SetActive(_overlayPicture, isShow);
        if (isShow)
            SceneObjectHelper.SetActive(_overlay, true);
        ShowProgress(!isShow);
        // Only a hide with needDestroy gets past here. UnInitUI asks for that, while ShowLoadingBK
        // keeps the picture for the next show.
        if (isShow || !needDestroy)
            return;
        EngineObject.Destroy(_overlayPicture);
        _overlayPicture = null;
    }

    /// <summary>Hides the picture over the loading screen. Kept for scripts, which may call it from a button of the overlay.</summary>
    public void ClickClose(SceneObject go)
    {
        SceneObjectHelper.SetActive(_overlayPicture, false);
        ShowProgress(true);
    }

    private void ShowProgress(bool shown)
    {
        SceneObjectHelper.SetActive(_progress?.SceneObject, shown);
        SceneObjectHelper.SetActive(_progressText?.SceneObject, shown);
    }

    private void MakeOverlay()
    {
        // Without a loading layer nothing is built and both fields stay as they were, so the next
        // show tries again.
        if (Manager.MainCtrl?.LoadingRoot is not { } root)
            return;
        _overlay = new SceneObject("canObj", root) { Layer = Layers.UI };
        var canvas = _overlay.AddComponent<Canvas>();
        (canvas.Mode, canvas.Camera, canvas.SortingOrder) = (CanvasMode.Overlay, UIMainCtrl.MainCam, OverlayOrder);
        var scaler = _overlay.AddComponent<CanvasScaler>();
        (scaler.Mode, scaler.ReferenceResolution) = (CanvasScaleMode.Shrink, _overlaySize);
        _overlay.AddComponent<GraphicRaycaster>();

        // The black ground hangs under Background and not under the overlay, so it comes and goes
        // with the loading screen.
        var ground = AddPicture("backImg", Background?.Transform, mUIObject?.Transform.Rect?.Rect.Size ?? _overlaySize);
        ground.Color = Color.Black;
        _overlayPicture = AddPicture("loadObj", _overlay.Transform, _overlaySize).SceneObject;
        _overlayPicture.AddComponent<LoadMaJiaImage>().mPath = ResNameMapping.Instance.GetMappingName("LoadRaw.png");
    }

    private static RawImage AddPicture(string name, Transform? parent, Vector2 size)
    {
        var picture = new SceneObject(name, parent) { Layer = Layers.UI }.AddComponent<RawImage>();
        picture.Rect.SizeDelta = size;
        return picture;
    }
}
