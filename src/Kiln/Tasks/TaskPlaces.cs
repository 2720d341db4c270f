using System.Numerics;
using zr.Dungeon;

namespace zr;

/// <summary>Finds people and tags in the level data of any scene, even if the player is elsewhere.</summary>
internal static class TaskPlaces
{
    /// <summary>Level data of the scene's first stage, read only for looking things up.</summary>
    public static Tessel.Data? Level(uint sceneId) => LevelManager.Instance.LoadLevelFileTemporary(SceneHelp.GetFirstStageId(sceneId));

    public static Tessel.NPC? Npc(uint sceneId, uint npcId) => Level(sceneId)?.GetNode<Tessel.NPC>((int)npcId);

    /// <summary>The last level node in the scene for a row of the npc table.</summary>
    public static Tessel.NPC? NpcOfRow(uint sceneId, uint excelId) =>
        CurrentOr(sceneId)?.NodesOf<Tessel.NPC>().LastOrDefault(node => node.ExcelId == excelId);

    public static Vector3? Tag(uint sceneId, uint tagId) => CurrentOr(sceneId)?.GetNode<Tessel.Tag>((int)tagId)?.Position;

    private static Tessel.Data? CurrentOr(uint sceneId) =>
        sceneId == SceneHelp.Instance.CurSceneID ? Tessel.DataManager.Instance.Data : Level(sceneId);
}
