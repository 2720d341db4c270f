/*
 * Declares the calls through which components reach the game without naming its managers.
 * ZComponent implements them, and AssemblyBridge.ComponentEmployer holds the implementation; it is
 * null until something assigns it, so callers have to check. Event ids cross this border as plain
 * int: a component gets one from a GetClientEvent method and can hand it to FireClientEvent
 * without knowing the ClientEvent enum.
 */
using System.Numerics;
using Hearth;

/// <summary>What components on templates and in the start-up scene may request from the game.</summary>
public interface IComponentEmployee
{
    void AddComponent(SceneObject? owner, string name);
    void OnHover(SceneObject hoverObj, Vector3 hitPos);
    void OnCover(bool status);
    void UpdatePreviewLight(SceneObject preview_object);
    void SetSceneCameras(Component? camera_control);
    void OnSelectUI(Component? select_ui, string sprite_name, string check_sprite_name);
    Camera? GetUICamera();
    TextAsset? GetEmojiTxt(int material_type);
    void FireNotTouchUIEvent(SceneObject? hoverObj);

    /// <summary>
    /// The caller chooses inst_id and repeats it in later calls about the same plane. The callback
    /// runs at once if the plane exists, otherwise after its template has loaded, and not at all if
    /// the request was dropped or the plane is hidden by then.
    /// </summary>
    void ShowReflectionPlane(int inst_id, Vector3 pos, Action? callback);
    void HideReflectionPlane(int inst_id);
    void DestroyReflectionPlane(int inst_id);
    /// <summary>
    /// Like the other SetReflection methods, this also activates a hidden plane, and has no effect
    /// while the id has no live plane.
    /// </summary>
    void SetReflectionArea(int inst_id, Vector3 scale);
    void SetReflectionRotation(int inst_id, Vector3 euler);
    void SetReflectionOffset(int inst_id, float offset);
    void SetReflectionOrder(int inst_id, int order);
    void SetReflectionCullMask(int inst_id, int mask);
    void SetReflectionTextureSize(int inst_id, int size);
    void RefreshReflectionPlanePos(int inst_id, Vector3 pos);

    /// <summary>Kind of the current instance; 0 outside an instance.</summary>
    uint GetWarType();
    uint GetWarSubType();
    /// <summary>
    /// ZComponent gives both outputs the same value, so a flag either permits and shows the
    /// component or does neither.
    /// </summary>
    void CheckCanShowComponent(
        uint war_type, uint war_sub_type, string special_flag_str, out bool can_set_visible, out bool new_visible);

    SceneObject? GetRedPointSceneObj();
    int GetClientEvent_REDPOINT_BIND();
    int GetClientEvent_REDPOINT_UNBIND();
    bool GetRedPointVisible(uint id);
    SceneObject? GetLockIconSceneObj();
    SceneObject? GetRoleHeadItemSceneObj();
    int GetClientEvent_Lock_Bind();
    int GetClientEvent_Lock_UnBind();
    void ClickLockIcon(uint systemId);
    void FireClientEvent(int event_id, object? param);
    SceneObject? GetRaycastObj(Vector2 inPos, PointerEvent eventDataCurrentPosition, List<SceneObject>? exclude);
    bool GuideIsPause();
    bool SysOpenIsWaiting();
    bool HavePlayingGuides();
    bool IsSysBtnShowLock(uint sysId);
    void SetGrey(SceneObject go, bool grey);
    void SetMajiaPath(SceneObject go, string path, bool isNative);

    string GetTranslatedStr(string rawContent);
    string GetConstText(string text_key);
    void setLocaleLanguage(string lan);
    string getLocaleLanguage();
    string AESEncode(string text, string key, string iv);
    string AESDecode(string text, string key, string iv);
    bool IsUserEncryptUrl();

    bool IsOpenPostProcessEffect();
    void SendMessageToTimeLineManeger(bool SideFlag, bool IsShow);
    void EnableInput(bool b);
    bool IsCameraShake();
    void PostResDownloadFailPlayerFollowRecord(string desc);
    void ChangeOrResetCamerCullDistance(bool is_reset, float cull_distance);
    int GetGraphicLevel();
    string GetDeviceMark();
    string GetRoleId();
    Transform? GetLocalPlayerTransform();
    void SetQuadTreeMgrMaxCacheNum(int num);
    bool IsUsing3dCameraCtrl();
    bool IsUsingJoyStick();
}
