using System.Numerics;
using zr.Dungeon;

namespace zr;

/// <summary>Finds people and tags in the level data of any scene, also of one that the player is not in.</summary>
internal static class TaskPlaces
{
    /// <summary>That of the scene's first stage, read only for looking things up.</summary>
    public static Tessel.Data? Level(uint sceneId) => LevelManager.Instance.LoadLevelFileTemporary(SceneHelp.GetFirstStageId(sceneId));

    public static Tessel.NPC? Npc(uint sceneId, uint npcId) => Level(sceneId)?.GetNode<Tessel.NPC>((int)npcId);

    /// <summary>The last of the nodes that a row of the npc table has there.</summary>
    public static Tessel.NPC? NpcOfRow(uint sceneId, uint excelId) =>
        CurrentOr(sceneId)?.NodesOf<Tessel.NPC>().LastOrDefault(node => node.ExcelId == excelId);

    public static Vector3? Tag(uint sceneId, uint tagId) => CurrentOr(sceneId)?.GetNode<Tessel.Tag>((int)tagId)?.Position;

    private static Tessel.Data? CurrentOr(uint sceneId) =>
        sceneId == SceneHelp.Instance.CurSceneID ? Tessel.DataManager.Instance.Data : Level(sceneId);
}
