using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;
using zr;
using zr.ui.wui;

namespace Kiln.Gallery;

/// <summary>Shows the widgets that follow objects of the world, and models inside a window. No window of the sample uses them.</summary>
internal static class FollowersPage
{
    private const uint Settings = 12, Emberwright = 21;

    private static readonly Vector3 _overHead = new(0, 2.4f, 0);

    /// <param name="afterClosing">Brings back what the page has replaced.</param>
    public static IEnumerator Show(Action afterClosing)
    {
        SysConfigManager.Instance.OpenSys(SysConfigManager.Instance.GetSysConfigById(Settings)!, false);
        UIManager.Instance.ShowWindow(nameof(UIHudActorWindow));
        while (UIHudActorWindow.Ready is null)
            yield return null;

        var page = new TemplateResource();
        yield return ResourceLoader.Instance!.load_template("Assets/Res/Gallery/Followers.template", page);
        var root = page.obj_!;
        root.GetComponentInChildren<Canvas>()!.Camera = UIMainCtrl.MainCam;

        var bubble = Find("Speaker").AddComponent<UI3DDialogBubble>();
        (bubble.Offset, bubble.Text) = (_overHead, "Mind the glaze, it is still wet.");
        Find("Marked").AddComponent<UI3DImage>().ResetStyleInfo(new UI3DImage.StyleInfo { SpritName = "Mainwindow@Help", Offset = _overHead });
        UI3DComponent.Bind(Find("Bound"), Find("Tag"), out _)!.SetOffset3D(_overHead);

        var passer = ClientModel.CreateClientModel(
            Emberwright, 0, null, null, null, figure => ClientEventMgr.FireWith(ClientEvent.CE_CLICKPLAYER, figure.GetModelParent()),
            isUIModel: true);

        // The model moves to its widget, whose place is known once the canvas has been laid out.
        yield return null;
        root.GetComponentInChildren<UIShowWorldObjects>()!.SetSceneObject(Find("Showcase"), Find("Model"));

        var (arrangements, turn) = (root.GetComponentInChildren<SetLayoutRectPos>()!, 0);
        Arrange();
        Find("ArrangeButton").GetComponent<Button>()!.Clicked.Add(Arrange);
        Find("CloseButton").GetComponent<Button>()!.Clicked.Add(() =>
        {
            EngineObject.Destroy(root);
            passer?.Destroy();
            afterClosing();
        });

        SceneObject Find(string name) => UIHelper.FindChild(root, name)!;
        void Arrange() => arrangements.SetCaseId(turn++ % arrangements.CaseInfoList.Count + 1);
    }
}
