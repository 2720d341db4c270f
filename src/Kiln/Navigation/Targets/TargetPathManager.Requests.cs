using System.Numerics;
using zr.Dungeon;

namespace zr;

/// <remarks>Each request replaces the previous one; without a living player it changes nothing and returns false.</remarks>
public partial class TargetPathManager
{
    private const uint AnyLine = 0;

    private static uint CurrentScene => SceneHelp.Instance.CurSceneID;

    private static uint CurrentLine => SceneHelp.Instance.CurLine;

    private static bool PlayerIsAlive => Game.Instance.GetLocalPlayer() is { } player && !player.IsDead();

    public bool GoToConstPosition(Vector3 position) => GoToConstPosition(CurrentScene, CurrentLine, position);

    public bool GoToConstPosition(uint mapId, uint line, Vector3 position, Task? task = null, Action? finished = null)
    {
        if (!PlayerIsAlive)
            return false;

        KeepAutoFightForExitPrompt();
        BeginRequest(null, endAutoFight: true);

        var isHere = mapId == CurrentScene && (line == CurrentLine || SceneHelp.Instance.IsInFirstWorldBossInstance);
        Enter(new TargetPathNode(mapId, isHere ? CurrentLine : line, task) { TargetConstPos = position, FinishedCallback = finished }, isHere);
        return true;
    }

    /// <summary>Walks to a person, or talks at once to one already within reach.</summary>
    public bool GoToNpcPos(uint mapId, uint npcId, Task? task, uint npcExcelId)
    {
        if (!BeginRequest(task, endAutoFight: true))
            return false;

        var isHere = mapId == CurrentScene;
        if (isHere && AddressAtOnce(npcId, task?.CurrentGoal == GameConst.GOAL_INTERACT ? npcExcelId : 0))
            return true;

        Enter(new TargetPathNode(mapId, LineFor(isHere), task) { TargetNpcId = npcId }, isHere);
        return true;
    }

    /// <summary>True if the walk begins in this scene. Instance 0 means the map itself.</summary>
    public bool GoToMonsterPos(uint mapId, uint instanceId, uint monsterId, Task? task)
    {
        if (!BeginRequest(task, endAutoFight: true))
            return false;
        if (instanceId == 0)
            return GoToMonsterPos(mapId, monsterId, task);

        var isHere = instanceId == CurrentScene && mapId != CurrentScene;
        return (!isHere || LevelHasMonster(monsterId))
            && Enter(new TargetPathNode(instanceId, LineFor(isHere), task) { TargetMonsterId = monsterId }, isHere);
    }

    /// <summary>True if the walk begins in this scene. Auto-fight continues until a walk begins.</summary>
    public bool GoToMonsterPos(uint mapId, uint monsterId, Task? task)
    {
        if (!BeginRequest(task, endAutoFight: false))
            return false;

        var isHere = mapId == CurrentScene;
        if (!isHere || LevelHasMonster(monsterId))
            return Enter(new TargetPathNode(mapId, LineFor(isHere), task) { TargetMonsterId = monsterId }, isHere);

        GameDebug.LogWarning($"Can not find monster {monsterId}(actor id) in instance {mapId}");
        return false;
    }

    /// <summary>True if the walk begins in this scene.</summary>
    public bool GoToTagPos(uint mapId, uint tagId, Task? task, Action? finished)
    {
        if (!BeginRequest(task, endAutoFight: true))
            return false;

        var isHere = mapId == CurrentScene;
        return (!isHere || FindTag(tagId) != null)
            && Enter(new TargetPathNode(mapId, LineFor(isHere), task) { TargetTagId = tagId, FinishedCallback = finished }, isHere);
    }

    /// <summary>Travels to a map. Returns true only if the player is already there.</summary>
    public bool GoToMap(uint mapId)
    {
        if (!BeginRequest(null, endAutoFight: false))
            return false;
        if (mapId == CurrentScene)
            return true;

        JumpToScene(true, mapId, AnyLine, null);
        return false;
    }

    /// <summary>Walks nowhere: an entrance in another scene becomes a step for scripts to read. Always false.</summary>
    public bool GoToInstance(uint entranceMapId, uint instanceId, Task? task)
    {
        if (BeginRequest(task, endAutoFight: true) && entranceMapId != CurrentScene)
            TargetPathNodes.Add(new TargetPathNode(entranceMapId, AnyLine, task) { WantEnterMapId = instanceId });
        return false;
    }

    /// <summary>Travels to a scene, always with the checks of the scripts, whatever the first argument says. The task is not used.</summary>
    public void JumpToScene(bool check, uint id, uint line, Task? task) => SceneHelp.JumpToScene(id, line, 0, true);

    /// <param name="task">The task that the player is led to; null if he goes for another reason.</param>
    private bool BeginRequest(Task? task, bool endAutoFight)
    {
        if (!PlayerIsAlive)
            return false;

        if (endAutoFight)
            InstanceManager.Instance.IsAutoFighting = false;
        Counter++;
        ClearAllTargetPathNodes();
        NpcManager.Instance.ExpectPlayerAt(0);
        TaskManager.Instance.NavigatingTask = task;
        return true;
    }

    /// <summary>Adds a step, and travels to its scene if that is another one. Returns whether the player is already there.</summary>
    private bool Enter(TargetPathNode step, bool isHere)
    {
        TargetPathNodes.Add(step);
        if (!isHere)
            JumpToScene(true, step.SceneId, step.LineId, step.RelateTask);
        return isHere;
    }

    /// <param name="excelId">A row of the npc table; any person with this row will do. 0 for none.</param>
    private static bool AddressAtOnce(uint npcId, uint excelId)
    {
        var people = NpcManager.Instance;
        var npc = people.GetNpcByNpcExcelId(excelId) ?? people.GetNpcByNpcId(npcId);
        people.ExpectPlayerAt(npcId);
        if (npc is not { IsLocalPlayerCloseEnoughToEnter: true })
            return false;

        var answered = npc.FireTouchEvent();
        people.ExpectPlayerAt(0);
        return answered;
    }

    private static uint LineFor(bool isHere) => isHere ? CurrentLine : AnyLine;

    private static bool LevelHasMonster(uint monsterId) => LevelObjectHelper.GetMonsterPositionsByActorId(monsterId) is [_, ..];

    private static Tessel.Tag? FindTag(uint tagId) => Tessel.DataManager.Instance.Data?.GetNode<Tessel.Tag>((int)tagId);
}
