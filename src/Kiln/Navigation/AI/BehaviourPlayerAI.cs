/*
 * Runs the local player's auto-fight by mapping the names of a behaviour tree's actions and
 * conditions to the methods of an AIPlayerFunction. InitAIFunction must have run before an action
 * is dispatched, because the leaves are reached by casting AIFunction. Names without an entry here
 * fall through to the base class.
 */
using BehaviourTree;
using zr;

/// <summary>The AI of the local player's auto-fight.</summary>
/// <param name="aiFile">A tree that replaces the usual one.</param>
public class BehaviourPlayerAI(LocalPlayer player, string aiFile = "") : BehaviourAI(player)
{
    private const float Sight = 99999;
    private const float MotionRadiusInInstance = 999999;

    private AIPlayerFunction Leaves => (AIPlayerFunction)AIFunction;

    public override float GetActorViewRange() => Sight;

    public override void InitAIFunction() => AIFunction = new AIPlayerFunction(RunningProperty);

    /// <summary>
    /// Auto-fight has no default target, so ActionSetDefaultActorToTarget clears the current target
    /// and fails for this AI.
    /// </summary>
    public override Actor? GetDefaultTargetActor() => null;

    public override string GetBehaivorTreeFile()
    {
        if (aiFile.Length > 0)
            return aiFile;

        // Asking for the file name also changes the blackboard: inside an instance the motion
        // radius becomes practically unlimited, which widens the search for monsters and drops.
        // This step is skipped when a replacement tree was given.
        if (SceneHelp.Instance.IsInInstance)
            RunningProperty.MotionRadius = MotionRadiusInInstance;
        return RunningProperty.SelfActor is { IsUseVisualTreeAI: true } ? "AI/player.template" : "AI/player.json";
    }

    public override BehaviourReturnCode RunActionImplement(string name, List<object?> arguments) => name switch
    {
        "ActionWalkToInstanceEndPosition" => Leaves.ActionWalkToInstanceEndPosition(),
        "ActionSetAvailableSkill" => Leaves.ActionSetAvailableSkill(),
        "ActionOpenChest" => Leaves.ActionOpenChest(),
        "ActionUseHpDrug" => Leaves.ActionUseHpDrug(),
        "ActionWalkToClosestMine" => Leaves.ActionWalkToClosestMine(),
        "ActionSetTargetDrop" => Leaves.ActionSetTargetDrop(),
        "ActionSetTargetCollection" => Leaves.ActionSetTargetCollection(),
        "ActionWalkToTargetDrop" => Leaves.ActionWalkToTargetDrop(),
        "ActionWalkToTargetCollection" => Leaves.ActionWalkToTargetCollection(),
        _ => base.RunActionImplement(name, arguments),
    };

    public override bool RunConditionImplement(string name, List<object?> arguments) => name switch
    {
        // The game has neither chests nor mines, but trees may still ask.
        "ConditionIsNeedOpenChest" or "ConditionIsOpeningChest" or "ConditionIsHaveCaveInWild" or "ConditionIsSeeMine"
            or "ConditionIsCanDigClosestMine" or "ConditionIsMineFull" or "ConditionClosetMineIsNearThanMonster" => false,
        _ => base.RunConditionImplement(name, arguments),
    };
}
