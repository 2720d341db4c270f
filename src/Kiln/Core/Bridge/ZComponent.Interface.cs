/*
 * Handles requests that concern windows: selection sounds, clicks beside the interface, red
 * points, lock icons, guides and grey pictures. Most calls go straight to the manager in charge,
 * while OnSelectUI and FireNotTouchUIEvent turn touches into client events. The bind and unbind
 * ids are ClientEvent members cast to int, which FireClientEvent casts back.
 */
using System.Numerics;
using Hearth;
using zr.ui.wui;

namespace zr;

public partial class ZComponent
{
    public void OnSelectUI(Component? select_ui, string sprite_name, string check_sprite_name)
    {
        // The audio manager is asked only for a live component with at least one sprite name;
        // SELECT_UI is fired in any case, so listeners must cope with a null component and empty
        // names.
        if (select_ui.IsAlive() && (sprite_name.Length > 0 || check_sprite_name.Length > 0))
            AudioManager.Instance.OnSelectUI(select_ui, sprite_name, check_sprite_name);
        ClientEventMgr.Fire(ClientEvent.SELECT_UI, new CEventEventParamArgs([select_ui, sprite_name, check_sprite_name]));
    }

    public Camera? GetUICamera() => UIMainCtrl.MainCam;

    /// <summary>
    /// Materials other than EquipTips share the general emoji text.
    /// </summary>
    public TextAsset? GetEmojiTxt(int material_type) =>
        material_type == EquipTipsEmoji ? MainGame.EmojiTxtEquipTips : MainGame.EmojiTxt;

    public void FireNotTouchUIEvent(SceneObject? hoverObj)
    {
        // No object, a destroyed object and an object on another layer all count as a touch beside
        // the interface; only a live object on the UI layer keeps the event from firing.
        if (!hoverObj.IsAlive() || hoverObj.Layer != Layers.UI)
            ClientEventMgr.Fire(ClientEvent.CE_TOUCH_NOT_UI);
    }

    public SceneObject? GetRaycastObj(Vector2 inPos, PointerEvent eventDataCurrentPosition, List<SceneObject>? exclude) =>
        WUIMath.GetRaycastObj(new Vector3(inPos, 0), eventDataCurrentPosition, exclude, false);

    public SceneObject? GetRedPointSceneObj() => UIManager.Instance.UICache.GetRedPointSceneObj();

    public int GetClientEvent_REDPOINT_BIND() => (int)ClientEvent.CE_NEW_REDPOINT_BIND;

    public int GetClientEvent_REDPOINT_UNBIND() => (int)ClientEvent.CE_NEW_REDPOINT_UNBIND;

    public bool GetRedPointVisible(uint id) => RedPointDataMgr.Instance.GetRedPointVisible(id);

    public SceneObject? GetLockIconSceneObj() => UIManager.Instance.UICache.GetLockIconSceneObj();

    public SceneObject? GetRoleHeadItemSceneObj() => UIManager.Instance.UICache.GetRoleHeadItemSceneObj();

    public int GetClientEvent_Lock_Bind() => (int)ClientEvent.CE_LOCK_ICON_BIND;

    public int GetClientEvent_Lock_UnBind() => (int)ClientEvent.CE_LOCK_ICON_UNBIND;

    public void ClickLockIcon(uint systemId) => LockIconDataMgr.Instance.HandleLockIcon(systemId);

    public bool GuideIsPause() => GuideManager.Instance.IsPause;

    public bool SysOpenIsWaiting() => SysConfigManager.Instance.IsWaiting();

    public bool HavePlayingGuides() => GuideManager.Instance.GetPlayingGuides().Count > 0;

    /// <summary>
    /// The lock shows only if the system is still closed and its table entry asks for one. If the
    /// table is missing, the answer is false.
    /// </summary>
    public bool IsSysBtnShowLock(uint sysId) =>
        !SysConfigManager.Instance.CheckSysHasOpened(sysId) && DBManager.Instance.GetDB<DBSysConfig>() is { } table && table.IsShowLock(sysId);

    /// <summary>
    /// The component is added on first use and found again later, so repeated calls only switch its
    /// state.
    /// </summary>
    public void SetGrey(SceneObject go, bool grey) => go.GetOrAddComponent<GreyMaterialComponent>().IsGrey = grey;

    /// <summary>Only the first call for an object sets its picture.</summary>
    public void SetMajiaPath(SceneObject go, string path, bool isNative)
    {
        if (go.GetComponent<LoadMaJiaImage>() != null)
            return;
        var image = go.AddComponent<LoadMaJiaImage>();
        image.mPath = path;
        image.mIsNativeSize = isNative;
    }
}
