namespace zr;

/// <summary>The person who gives out a chain of tasks, as a game constant names it.</summary>
internal readonly record struct TaskGiver(uint SceneId, uint NpcId, uint DialogId)
{
    /// <summary>Null if nobody in the world gives out bounty tasks.</summary>
    public static TaskGiver? OfBounties => WithDialog("GAME_QUEST_SG_ACCEPT_NPC");

    public static TaskGiver? OfGuildTasks => WithDialog("GAME_QUEST_GUILD_ACCEPT_NPC");

    public static TaskGiver? OfEscorts =>
        GameConstHelper.GetUintList("GAME_QUEST_ESCORT_ACCEPT_NPC") is [var scene, var npc, ..] ? new TaskGiver(scene, npc, 0) : null;

    /// <summary>Whether the giver is this level node of the current scene.</summary>
    public bool Is(uint npcId) => SceneId == SceneHelp.Instance.CurSceneID && NpcId == npcId;

    private static TaskGiver? WithDialog(string key) =>
        GameConstHelper.GetUintList(key) is [var scene, var npc, var dialog, ..] ? new TaskGiver(scene, npc, dialog) : null;
}
