/*
 * Answers requests about language, encryption, settings, login data and input by asking the
 * manager or settings object that owns the matter. These methods keep no copy of what they read,
 * so an answer holds for the moment of the call and may differ the next time. Most of the owners
 * are singletons reached through Instance.
 */
using Utils;

namespace zr;

public partial class ZComponent
{
    public void setLocaleLanguage(string lan) => PQOSManager.getOSBridge().setLocaleLanguage(lan);

    public string getLocaleLanguage() => PQOSManager.getOSBridge().getLocaleLanguage();

    public string AESEncode(string text, string key, string iv) => AES.Encode(text, key, iv);

    public string AESDecode(string text, string key, string iv) => AES.DecodeReply(text, key, iv);

    public bool IsUserEncryptUrl() => GlobalConfig.Instance.IsUserEncryptUrl;

    public bool IsOpenPostProcessEffect() => QualitySetting.IsUseMobilePostProcessing;

    /// <param name="SideFlag">True for the left button of a cut-scene, false for the right one.</param>
    public void SendMessageToTimeLineManeger(bool SideFlag, bool IsShow)
    {
        if (SideFlag)
            TimelineManager.Instance.SendMessageToUILeftBtn(IsShow);
        else
            TimelineManager.Instance.SendMessageToUIRightBtn(IsShow);
    }

    public void EnableInput(bool b) => GameInput.Instance.EnableInput(b, false);

    public bool IsCameraShake() => GlobalSettings.Instance.CameraShake;

    public void PostResDownloadFailPlayerFollowRecord(string desc) =>
        ControlServerLogHelper.Instance.PostPlayerFollowRecord(PlayerFollowRecordSceneId.ResDownloadFail, desc, false);

    public void ChangeOrResetCamerCullDistance(bool is_reset, float cull_distance) =>
        Game.Instance.ChangeOrResetCamerCullDistance(is_reset, cull_distance);

    public int GetGraphicLevel() => QualitySetting.GraphicLevel;

    public string GetDeviceMark() => GlobalConfig.Instance.DeviceMark;

    public string GetRoleId() => GlobalConfig.Instance.LoginInfo.RId;

    public void SetQuadTreeMgrMaxCacheNum(int num)
    {
        // With no quad tree manager the number is dropped, not kept for later, so a caller that
        // comes too early has to call again.
        if (QuadTreeSceneManager.Instance is { } parts)
            parts.MAX_CACHE_NUM = num;
    }

    public bool IsUsing3dCameraCtrl() => CameraCtrlMgr.Instance.IsFreeType();

    /// <summary>
    /// A missing GameInput or Joystick fails the pattern and gives false instead of an exception.
    /// With a joystick switched on, a finger must also be holding it: id -1 means that none is.
    /// </summary>
    public bool IsUsingJoyStick() =>
        GameInput.Instance is { UseJoyStick: true, Joystick: { } joystick } && joystick.GetCurUsingJoyStickFingerId() != -1;
}
