/*
 * Turns hits on scene objects into client events and answers questions about the player, the
 * instance and texts. OnHover chooses the event by the object's layer, while FireClientEvent fires
 * whatever number it is given. The other methods mostly pass a call on to one manager. The only
 * state in this part is the fixed layer table, so these calls need no order among themselves, but
 * the managers they use must be running.
 */
using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Answers requests of components on templates and in the start-up scene, with the help of the game's managers.</summary>
/// <remarks>Requests about the interface, the device and reflection planes have files of their own.</remarks>
public partial class ZComponent : IComponentEmployee
{
    private const int EquipTipsEmoji = (int)EmojiText.EmojiMaterialType.EquipTips;

    /// <summary>
    /// Layers whose objects fire a single event with the object as its argument. Layers.Collision
    /// is absent because OnHover treats it first; a layer found in neither place fires nothing.
    /// </summary>
    private static readonly Dictionary<int, ClientEvent> _hoverEvents = new()
    {
        [Layers.Player] = ClientEvent.CE_CLICKPLAYER,
        [Layers.Npc] = ClientEvent.CE_CLICKNPC,
        [Layers.Chest] = ClientEvent.CE_CLICKCHEST,
        [Layers.Monster] = ClientEvent.CE_CLICKMONSTER,
        [Layers.InterObject] = ClientEvent.CE_CLICKINTEROBJECTLAYER,
    };

    /// <summary>Adds nothing if the name is unknown.</summary>
    public void AddComponent(SceneObject? owner, string name)
    {
        // A null or destroyed owner is ignored in the same way as an unknown name.
        if (owner.IsAlive() && ClassRegistry.FindComponent(name) is { } type)
            owner.AddComponent(type);
    }

    public void OnHover(SceneObject hoverObj, Vector3 hitPos)
    {
        if (hoverObj.Layer == Layers.Collision)
        {
            // A collision hit fires two events: the first without data, the second with the
            // position that was hit.
            ClientEventMgr.Fire(ClientEvent.CE_CLICKCOLLISION);
            ClientEventMgr.FireWith(ClientEvent.CE_CLICKCOLLISION_INFO, hitPos);
        }
        else if (_hoverEvents.TryGetValue(hoverObj.Layer, out var id))
        {
            ClientEventMgr.FireWith(id, hoverObj);
        }
    }

    public void OnCover(bool status) => ClientEventMgr.FireWith(ClientEvent.CE_COVER_STATE_CHANGE, status);

    public void UpdatePreviewLight(SceneObject preview_object) => ActorHelper.UpdatePreviewLight(preview_object);

    /// <summary>Makes the game's own camera rig follow the player. The argument is ignored.</summary>
    public void SetSceneCameras(Component? camera_control)
    {
        // Nothing happens until both the player and the rig exist, so a call made too early has to
        // be repeated.
        if (Game.Instance.GetLocalPlayer() is { } player && Game.Instance.CameraControl is { } rig)
            rig.Target = player.Trans;
    }

    public void FireClientEvent(int event_id, object? param) => ClientEventMgr.FireWith((ClientEvent)event_id, param);

    public uint GetWarType() => InstanceManager.Instance.InstanceType;

    public uint GetWarSubType() => InstanceManager.Instance.InstanceSubType;

    public void CheckCanShowComponent(
        uint war_type, uint war_sub_type, string special_flag_str, out bool can_set_visible, out bool new_visible)
    {
        // Both outputs take the one result. "ExitButton" needs a WILD war and a control table that
        // permits leaving, and is false if that table is missing. "TaskAndTeam" needs a DUNGEON
        // war with one of the three listed sub types. Any other flag gives false for both.
        can_set_visible = new_visible = special_flag_str switch
        {
            "ExitButton" => war_type == GameConst.WAR_TYPE_WILD
                && DBManager.Instance.GetDB<DBInstanceTypeControl>() is { } control
                && control.GetCanExit(war_type, war_sub_type),
            "TaskAndTeam" => war_type == GameConst.WAR_TYPE_DUNGEON && war_sub_type is
                GameConst.WAR_SUBTYPE_WORLD_BOSS_EXPERIENCE or GameConst.WAR_SUBTYPE_WORLD_BOSS_FIRST or GameConst.WAR_SUBTYPE_LORD_COME,
            _ => false,
        };
    }

    /// <summary>
    /// Null as long as there is no local player.
    /// </summary>
    public Transform? GetLocalPlayerTransform() => Game.Instance.GetLocalPlayer()?.Trans;

    public string GetTranslatedStr(string rawContent) => TextHelper.GetTranslateText(rawContent);

    public string GetConstText(string text_key) => TextHelper.GetConstText(text_key);
}
