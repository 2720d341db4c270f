/*
 * Turns the action and condition names in a behaviour tree into calls on AIFunction. RunAction and
 * RunCondition receive a name with its boxed arguments and hand both to the virtual
 * RunActionImplement and RunConditionImplement, where a subclass can answer its own names first
 * and leave the rest to these switches. AIFunction must be set before the first leaf runs: Init
 * sets it, and Active runs the tree. A name or first argument that can't be used is logged through
 * Complain, and the tree still gets an answer, so the tick goes on.
 */
using BehaviourTree;

/// <remarks>Maps the names in trees to the leaves that every AI has.</remarks>
public abstract partial class BehaviourAI
{
    /// <summary>
    /// Not virtual: a subclass adds names by overriding RunActionImplement, which this call reaches
    /// first, so BehaviourMonsterAI sees a name before the switch below does.
    /// </summary>
    public BehaviourReturnCode RunAction(string action, List<object?> parameters) => RunActionImplement(action, parameters);

    /// <summary>
    /// Works like RunAction, with RunConditionImplement as the method to override.
    /// </summary>
    public bool RunCondition(string condition, List<object?> parameters) => RunConditionImplement(condition, parameters);

    /// <summary>Always 0: no AI has properties.</summary>
    public float RunGetProperty(string property) => 0;

    /// <summary>
    /// Arguments are matched by their exact boxed type, without conversion. Those read through
    /// Optional may be absent, while a direct list pattern makes the first one compulsory. For
    /// ActionSetAILevelHpBeacons, [0.5f] passes 0.5, 0 and 0, but [1] holds an int, so it is logged
    /// and gives Failure. An unknown name gives Success instead, so a sequence in the tree carries
    /// on past it. Names are case-sensitive and must stay as the tree files spell them.
    /// </summary>
    public virtual BehaviourReturnCode RunActionImplement(string name, List<object?> arguments) => name switch
    {
        "ActionTestRun" => AIFunction.ActionTestRun(),
        "ActionChaseTarget" => AIFunction.ActionChaseTarget(),
        "ActionAttack" => AIFunction.ActionAttack(),
        "ActionTryAttack" => AIFunction.ActionTryAttack(),
        "ActionStand" => AIFunction.ActionStand(),
        "ActionDoNothing" => AIFunction.ActionDoNothing(),
        "ActionSuicide" => AIFunction.ActionSuicide(),
        "ActionFollowPlayer" => AIFunction.ActionFollowPlayer(),
        "ActionWalkToOriginalPos" => AIFunction.ActionWalkToOriginalPos(),
        "ActionSetMostHateActorToTarget" => AIFunction.ActionSetMostHateActorToTarget(),
        "ActionSetPlayerToTarget" => AIFunction.ActionSetPlayerToTarget(),
        "ActionSetMonsterToTarget" => AIFunction.ActionSetMonsterToTarget(),
        "ActionSetDefaultActorToTarget" => AIFunction.ActionSetDefaultActorToTarget(),
        "ActionSetNeedCounterattackPlayerToTarget" => AIFunction.ActionSetNeedCounterattackPlayerToTarget(),
        "ActionSetPlayerOrMonsterToTarget" => AIFunction.ActionSetPlayerOrMonsterToTarget(),
        "ActionCleanCanNotAttackTarget" => AIFunction.ActionCleanCanNotAttackTarget(),
        "ActionSetLastSkillAndTargetToCurrent" => AIFunction.ActionSetLastSkillAndTargetToCurrent(),
        "ActionReturnCode" => (BehaviourReturnCode)Optional(arguments, 0, 0),
        "ActionPatrol" => AIFunction.ActionPatrol(Optional(arguments, 0, false)),
        "ActionFireEvent" => arguments is [int, ..] ? BehaviourReturnCode.Success : RefuseAction(name),
        "ActionSelectSkillAttack" => arguments is [int skill, ..] ? AIFunction.ActionSelectSkillAttack(skill) : RefuseAction(name),
        "ActionSetAILevelHpBeacons" => arguments is [float first, ..]
            ? AIFunction.ActionSetAILevelHpBeacons(first, Optional(arguments, 1, 0f), Optional(arguments, 2, 0))
            : RefuseAction(name),
        "ActionTeleportToParentActorRangeRandomPosition" =>
            AIFunction.ActionTeleportToParentActorRangeRandomPosition(Optional(arguments, 0, 0f), Optional(arguments, 1, 0f)),
        "ActionWalkToParentActorRangeRandomPosition" =>
            AIFunction.ActionWalkToParentActorRangeRandomPosition(Optional(arguments, 0, 0f), Optional(arguments, 1, 0f)),
        _ => Complain("BehaviourAI.RunActionImplement can not find action:" + name, BehaviourReturnCode.Success),
    };

    /// <summary>
    /// An unknown name counts as a condition that is met, whereas a compulsory argument that is
    /// missing or of another type gives false. With an empty list, ConditionIsChasingOverrideTime
    /// is logged and false without calling its leaf, but ConditionIsNearParentActor still calls its
    /// leaf, with 0. An int such as 3 doesn't match the float pattern either, so times must arrive
    /// as floats.
    /// </summary>
    public virtual bool RunConditionImplement(string name, List<object?> arguments) => name switch
    {
        "ConditionTargetIsInAttackRange" => AIFunction.ConditionTargetIsInAttackRange(),
        "ConditionIsSeeTarget" => AIFunction.ConditionIsSeeTarget(),
        "ConditionIsInMotionRange" => AIFunction.ConditionIsInMotionRange(),
        "ConditionIsNeedPatrol" => AIFunction.ConditionIsNeedPatrol(),
        "ConditionIsNeedFollowPlayer" => AIFunction.ConditionIsNeedFollowPlayer(),
        "ConditionHaveTargetDrop" => AIFunction.ConditionHaveTargetDrop(),
        "ConditionHaveTargetCollection" => AIFunction.ConditionHaveTargetCollection(),
        "ConditionSelfActorIsInteraction" => AIFunction.ConditionSelfActorIsInteraction(),
        "ConditionIsInSafaArea" => AIFunction.ConditionIsInSafaArea(),
        "ConditionIsInWildScene" => AIFunction.ConditionIsInWildScene(),
        "ConditionPlayerIsControlling" => AIFunction.ConditionPlayerIsControlling(),
        "ConditionIsHaveFollowInfo" => AIFunction.ConditionIsHaveFollowInfo(),
        "ConditionIsFarAwayFollowActor" => AIFunction.ConditionIsFarAwayFollowActor(),
        "ConditionIsInChaosState" => AIFunction.ConditionIsInChaosState(),
        "ConditionFollowActorIsAttacked" => AIFunction.ConditionFollowActorIsAttacked(),
        "ConditionIsIdle" => AIFunction.ConditionIsIdle(),
        "ConditionSelectSkillInCanFire" => AIFunction.ConditionSelectSkillInCanFire(),
        "ConditionIsWalking" => AIFunction.ConditionIsWalking(),
        "ConditionIsAttacking" => AIFunction.ConditionIsAttacking(),
        "ConditionIsAttackingOrBeAttacking" => AIFunction.ConditionIsAttackingOrBeAttacking(),
        "ConditionTargetSkillIsInBeforeSkillActionEndingStage" => AIFunction.ConditionTargetSkillIsInBeforeSkillActionEndingStage(),
        "ConditionIsWalkingToOriginalPos" => AIFunction.ConditionIsWalkingToOriginalPos(),
        "ConditionIsWalkingToDropPos" => AIFunction.ConditionIsWalkingToDropPos(),
        "ConditionIsWalkingToCollectionPos" => AIFunction.ConditionIsWalkingToCollectionPos(),
        "ConditionIsDifferentTargetWithParentTarget" => AIFunction.ConditionIsDifferentTargetWithParentTarget(),
        "ConditionIsChasingOverrideTime" => arguments is [float time, ..] ? AIFunction.ConditionIsChasingOverrideTime(time) : Refuse(name, false),
        "ConditionIsStandingOverrideTime" => arguments is [float time, ..] ? AIFunction.ConditionIsStandingOverrideTime(time) : Refuse(name, false),
        "ConditionIsFarAwayParentActor" => AIFunction.ConditionIsFarAwayParentActor(Optional(arguments, 0, 0f)),
        "ConditionIsNearParentActor" => AIFunction.ConditionIsNearParentActor(Optional(arguments, 0, 0f)),
        _ => Complain("BehaviourAI.RunConditionImplement can not find condition:" + name, true),
    };

    /// <summary>Never called by trees: <see cref="RunGetProperty"/> does not use it.</summary>
    public virtual float RunGetPropertyImplement(string name) => 0;

    /// <summary>The argument at the index, or the default if it is missing or of another type.</summary>
    protected static T Optional<T>(List<object?> arguments, int index, T otherwise) =>
        index < arguments.Count && arguments[index] is T value ? value : otherwise;

    /// <summary>
    /// A refused action is a Failure, unlike an unknown one, so the tree can turn to another
    /// branch.
    /// </summary>
    private BehaviourReturnCode RefuseAction(string name) => Refuse(name, BehaviourReturnCode.Failure);

    /// <summary>
    /// The text speaks of the first argument because the callers test only that one by pattern;
    /// later ones fall back to defaults through Optional. The caller picks the answer, as actions
    /// and conditions need different types.
    /// </summary>
    private T Refuse<T>(string name, T answer) => Complain("The first argument is missing or of the wrong kind:" + name, answer);

    /// <summary>
    /// Hands the answer back so that a switch arm, which must be an expression, can log and yield
    /// its result at once.
    /// </summary>
    private T Complain<T>(string text, T answer)
    {
        // Passing this AI adds its AIFile to the message, which tells which tree holds the wrong
        // name or argument.
        AIHelper.WriteErrorLog(text, this);
        return answer;
    }
}
