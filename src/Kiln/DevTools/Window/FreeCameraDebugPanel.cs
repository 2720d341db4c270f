using Hearth;
using Kiln;
using static zr.CameraCtrlMgr;

namespace zr.debug;

/// <summary>Switches between the fixed and the free camera, and tunes the free one while it runs. Nothing is stored.</summary>
public partial class FreeCameraDebugPanel : DebugBasePanel
{
    private readonly Label _switchText;

    /// <summary>Settings by the names of their objects; if a name repeats, the first one counts.</summary>
    public readonly Dictionary<string, CameraSetInfo> FreeCameraSetFieldDic = [];

    public FreeCameraDebugPanel(SceneObject panel, DebugWindow debug) : base(panel, debug)
    {
        var fields = panel.Part("Content/VarSetPart").Transform;
        for (var i = 0; i < fields.ChildCount; i++)
        {
            var field = fields.GetChild(i).SceneObject;
            if (!FreeCameraSetFieldDic.ContainsKey(field.Name))
                FreeCameraSetFieldDic.Add(field.Name, SettingOf(field));
        }

        panel.OnClick("Content/SwitchPart/SwitchBtn", Switch);
        _switchText = panel.Part<Label>("Content/SwitchPart/SwitchBtn/Text");
        ShowCameraType();
    }

    private static bool IsFree => CameraCtrlMgr.Instance.GlobalCameraType == E_CAMERA_TYPE.Free;

    /// <summary>Null while a scene loads, or if the scene's camera has no such control.</summary>
    public static Camera3DControl? Get3DControl() => Game.Instance.CameraControl?.GetComponent<Camera3DControl>();

    public override void OnShowPanel() => UpdatePanelUI();

    public void UpdatePanelUI()
    {
        if (IsFree)
        {
            foreach (var field in FreeCameraSetFieldDic.Values)
                field.RefreshData();
        }

        ShowCameraType();
    }

    private static CameraSetInfo SettingOf(SceneObject field) => field.Name switch
    {
        "VarSetField_XYZOffset" => new XYZOffsetSetInfo(field),
        "VarSetField_IsYFreeze" => new YFreezeSetInfo(field),
        _ => new FreeCameraCtrlSetInfo(field),
    };

    private void Switch()
    {
        CameraCtrlMgr.Instance.GlobalCameraType = IsFree ? E_CAMERA_TYPE.Fixed : E_CAMERA_TYPE.Free;
        if (IsFree)
            CameraCtrlMgr.Instance.ReSetCameraCfgWithCurInstanceInfo();
        UpdatePanelUI();
    }

    private void ShowCameraType() => _switchText.Text = IsFree ? "关闭自由视角" : "打开自由视角";
}
