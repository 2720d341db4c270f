using Hearth;
using zr;
using zr.instance_behaviour;

/// <summary>Answers questions about instances and the state of the current one.</summary>
/// <remarks>The requests to the server and the questions about walking have files of their own.</remarks>
[ScriptVisible]
public static partial class InstanceHelper
{
    private static CommonInstanceState? State => Game.Instance.GetFSM()?.GetCurState() as CommonInstanceState;

    private static CommonLuaInstanceState? LuaState => State as CommonLuaInstanceState;

    public static void CompleteInstance() => State?.CompleteInstance();

    public static void PauseInstance() => State?.PauseInstance();

    public static void ResumeInstance() => State?.ResumeInstance();

    public static bool InstanceIsInState(uint state) => State?.IsInState(state) == true;

    /// <summary>True once the game's machine has started, whatever its state.</summary>
    public static bool InstanceIsInPlay() => Game.Instance.GetFSM() != null;

    public static bool InstanceIsInCave() => false;

    /// <summary>Kept for its callers; does nothing.</summary>
    public static void UseDrugInInstance()
    {
    }

    /// <summary>Whether the player is leaping out of the picture, on the way to another instance.</summary>
    public static bool IsJumpingOut() => LuaScriptMgr.Instance.Ask<bool>("InstanceHelper_IsJumpingOut");

    /// <summary>Whether the kill of a boss belongs to this player or team.</summary>
    public static bool IsAffiliation(uint uuid, uint teamId) => LuaState?.DataBossBehaviour?.IsAffiliation(uuid, teamId) == true;

    public static bool IsAffiliation(uint boss, uint uuid, uint teamId) => LuaState?.DataBossBehaviour?.IsAffiliation(boss, uuid, teamId) == true;

    public static WildMonsterInfo? GetCurAoiWildMonInfo(uint uuid) => LuaState?.GetComponent<AoiBehaviour>()?.GetWildMonsterInfo(uuid);

    public static WildPlayerInfo? GetCurAoiWildPlayerInfo(uint uuid) => LuaState?.GetComponent<AoiBehaviour>()?.GetWildPlayerInfo(uuid);

    internal static IWildUnit? GetWildUnit(uint uuid) => (IWildUnit?)GetCurAoiWildPlayerInfo(uuid) ?? GetCurAoiWildMonInfo(uuid);

    public static uint GetInstanceNeedRoleLevel(uint instanceId) => RowOf(instanceId)?.mNeedLv ?? 0;

    public static string GetInstanceName(uint instanceId) => RowOf(instanceId)?.mName ?? "";

    /// <summary>Whether the instance's players must protect actors of this kind.</summary>
    public static bool IsGuardedNpc(uint actorId, uint instanceId) => actorId != 0 && RowOf(instanceId)?.mGuardedNpcId == actorId;

    public static bool IsGuardedNpc(uint actorId) => IsGuardedNpc(actorId, SceneHelp.Instance.CurSceneID);

    /// <summary>Whether the local player has every attribute that the instance recommends.</summary>
    public static bool CheckInstanceEnterAttrs(DBInstance.InstanceInfo? instanceInfo) => instanceInfo?.mRecommendAttrs?.All(
        wanted => (LocalPlayerManager.Instance.LocalActorAttribute.Attribute.GetAttr(wanted.Key)?.Value ?? 0) >= wanted.Value) != false;

    public static string GetInstanceDifficultyName(uint instanceDifficulty) =>
        zr.TextHelper.GetConstText($"INST_DIFF_{instanceDifficulty}") is { Length: > 0 } name
            ? name
            : zr.TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_46");

    /// <summary>The living monsters of a kind, summoned ones included.</summary>
    public static List<Actor> GetMonsters(uint actorId) => [.. LivingMonsters().Where(monster => monster.TypeIdx == actorId)];

    private static IEnumerable<Monster> LivingMonsters() =>
        ActorManager.Instance?.MonsterSet.Values.OfType<Monster>().Where(monster => !monster.IsDead()) ?? [];

    private static DBInstance.InstanceInfo? RowOf(uint instanceId) => DBInstance.Instance?.GetInstanceInfo(instanceId);
}
