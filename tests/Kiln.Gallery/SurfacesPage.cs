using System.Collections;
using Hearth;
using KilnEngine;
using zr;
using zr.ui.wui;

namespace Kiln.Gallery;

/// <summary>Shows the shadow, the mirrors, the moving pictures and the screen effects that no map uses.</summary>
public static class SurfacesPage
{
    /// <param name="backdrop">Hidden while the page is open, since it would cover the page.</param>
    /// <param name="toned">Whether to add the tones and the colour table of an evening.</param>
    public static IEnumerator Show(SceneObject backdrop, bool toned)
    {
        QualitySetting.GraphicLevel = QualitySetting.Acme;
        var page = new TemplateResource();
        yield return ResourceLoader.Instance!.load_template("Assets/Res/Gallery/Surfaces.template", page);
        var root = page.obj_!;
        backdrop.SetActive(false);
        root.GetComponentInChildren<Canvas>()!.Camera = UIMainCtrl.MainCam;
        Find("Tones").SetActive(toned);

        OnClick("WavesButton", () => WaterWaveEffect.Instance.Start(2));
        OnClick("BlurButton", root.GetComponentInChildren<RadialBlurCtrl>()!.StartBlur);
        OnClick("FadeButton", () => Find("Fade").SetActive(true));
        OnClick("CloseButton", () =>
        {
            (Application.Rendering.Tones, Application.Rendering.LookUp) = (null, null);
            backdrop.SetActive(true);
            EngineObject.Destroy(root);
        });

        SceneObject Find(string name) => UIHelper.FindChild(root, name)!;
        void OnClick(string name, Action action) => Find(name).GetComponent<Button>()!.Clicked.Add(action);
    }
}
