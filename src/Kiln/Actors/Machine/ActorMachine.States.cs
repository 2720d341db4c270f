/*
 * Builds the table of states and events that drives the actor, and takes it apart again. Init
 * makes six top-level states, gives three of them children, and binds the methods that act on
 * entry, update and exit. One event can move both a parent and its child, so the rows of both
 * levels must match. Commands are refused before Init and after Destroy, as there is no machine
 * then.
 */
using static zr.ActorMachine.EFSMEvent;
using static zr.ActorMachine.EFSMState;

namespace zr;

/// <remarks>The table of states and transitions. The machine and its states are pooled, since actors come and go all the time.</remarks>
public partial class ActorMachine
{
    /// <summary>The states. Scripts use the numbers of states and events, so the order must not change.</summary>
    public enum EFSMState : byte
    {
        /// <summary>
        /// DS_NULL is the id of the empty child under three parents, so an id alone does not tell
        /// which state is meant.
        /// </summary>
        DS_NULL, DS_Normal, DS_Attacking, DS_BeAttacking, DS_Death, DS_Idle, DS_Walking, DS_Interaction, DS_JumpScene,
        DS_BeAtkBackward, DS_NormalAttack, DS_Climb,
    }

    public enum EFSMEvent : byte
    {
        DE_Walk, DE_ResetWalk, DE_ReachDst, DE_Stop, DS_BeAtkNormal, DE_BeAtkBackward, DE_Death, DE_Relive, DE_NormalAttack,
        DE_Interaction, DE_JumpScene, DE_JumpSceneFinish, DE_Climb, DE_ClimbStop,
    }

    private const string MachinePoolKey = "actormachine";
    private const string StatePoolKey = "actormachine_state";

    /// <remarks>
    /// Leaving a state does not exit its child. Therefore each event that leads out of DS_Normal also leads from its child to
    /// an empty sibling. Most events that lead back to DS_Normal also lead from the empty sibling to the right child.
    /// </remarks>
    public void Init()
    {
        FSM = ObjCachePoolMgr.Instance?.TryLoadHostObject<Machine>(ObjCachePoolType.MACHINE, MachinePoolKey) ?? new Machine();
        FSM.Reset();

        var normal = AddState(DS_Normal);
        var beAttacking = AddState(DS_BeAttacking, enter: _ => IsBeattacking = true, exit: _ => IsBeattacking = false);
        var attacking = AddState(DS_Attacking, enter: _ => IsAttacking = true, exit: ExitAttacking);
        var death = AddState(DS_Death, null, EnterDeath, UpdateDeath, ExitDeath);
        var jump = AddState(DS_JumpScene, null, EnterJump, UpdateJump, ExitJump);
        var climb = AddState(DS_Climb, null, EnterClimb, UpdateClimb, ExitClimb);

        Lead([normal], beAttacking, DE_BeAtkBackward);
        Lead([normal, attacking, beAttacking], attacking, DE_NormalAttack);
        Lead([normal, beAttacking, jump, climb], death, DE_Death);
        Lead([normal, attacking, beAttacking, death], jump, DE_JumpScene);
        Lead([normal, attacking, beAttacking, death], climb, DE_Climb);
        // DS_Death has no row for DE_Stop, so a body can leave it only by reviving, jumping or
        // climbing.
        Lead([attacking, beAttacking, jump, climb], normal, DE_Stop);
        Lead([beAttacking], normal, DE_Walk);
        Lead([death], normal, DE_Relive);
        Lead([jump], normal, DE_JumpSceneFinish);
        Lead([climb], normal, DE_ClimbStop);

        AddChildrenOfNormal(normal);
        AddOnlyChild(attacking, DS_NormalAttack, DE_NormalAttack, EnterDash, UpdateDash);
        AddOnlyChild(beAttacking, DS_BeAtkBackward, DE_BeAtkBackward, EnterKnockBack, UpdateKnockBack);
        FSM.SetCurState(normal);
    }

    public void Destroy()
    {
        if (FSM is not { } machine)
            return;

        // Cleared first, so that commands called back during the teardown are refused and a second
        // Destroy returns early, which keeps a machine from entering the pool twice.
        FSM = null;
        EndSwing();
        var pools = ObjCachePoolMgr.Instance;
        foreach (var state in machine.StateList)
            pools?.RecycleHostObject(state, ObjCachePoolType.STATE, StatePoolKey);
        machine.Destroy();
        pools?.RecycleHostObject(machine, ObjCachePoolType.MACHINE, MachinePoolKey);
        DestList.Release();
    }

    private void AddChildrenOfNormal(Machine.State normal)
    {
        var none = AddState(DS_NULL, normal);
        var idle = AddState(DS_Idle, normal, EnterIdle, UpdateIdle, ExitIdle);
        var walking = AddState(DS_Walking, normal, EnterWalking, UpdateWalking, ExitWalking);
        var interaction = AddState(DS_Interaction, normal, EnterInteraction, exit: ExitInteraction);

        // Carries on where the top level returns: DE_Stop during an attack leads from DS_Attacking
        // to DS_Normal, and from the empty child to idle.
        Lead([none, idle, walking, interaction], idle, DE_Stop);
        Lead([none, walking], idle, DE_ReachDst);
        Lead([none], idle, DE_Relive);
        Lead([none, idle, interaction], walking, DE_Walk);
        // DS_Walking has no row for DE_Walk, so WalkAlong can send it during a walk without a
        // restart; WalkTo sends DE_ResetWalk, which enters the state again so that EnterWalking
        // lays a new path.
        Lead([walking], walking, DE_ResetWalk);
        Lead([none, idle, walking], interaction, DE_Interaction);
        // Must name each event that leads out of DS_Normal. Without a row here, ExitIdle or
        // ExitWalking would not run, and IsIdle or IsWalking would stay true. 3 states and 5
        // events make 15 transitions.
        Lead([idle, walking, interaction], none, DE_BeAtkBackward, DE_NormalAttack, DE_Death, DE_JumpScene, DE_Climb);
        normal.SetChild(idle);
    }

    private void AddOnlyChild(
        Machine.State parent, EFSMState id, EFSMEvent begin, Machine.State.StateFunction enter, Machine.State.StateFunction update)
    {
        var none = AddState(DS_NULL, parent);
        var child = AddState(id, parent, enter, update);
        // The same event enters the parent and wakes its child; the row from the child to itself
        // restarts it for a repeated attack.
        Lead([none, child], child, begin);
        Lead([child], none, DE_Stop, DE_JumpScene);
        parent.SetChild(none);
    }

    private Machine.State AddState(
        EFSMState id, Machine.State? parent = null, Machine.State.StateFunction? enter = null,
        Machine.State.StateFunction? update = null, Machine.State.StateFunction? exit = null)
    {
        var state = ObjCachePoolMgr.Instance?.TryLoadHostObject<Machine.State>(ObjCachePoolType.STATE, StatePoolKey);
        if (state == null)
            state = new Machine.State((uint)id, FSM!, parent);
        else
            state.Reset((uint)id, FSM!, parent);
        // Set even if null, so that a pooled state cannot keep functions bound to its former
        // actor.
        state.SetEnterFunction(enter);
        state.SetUpdateFunction(update);
        state.SetExitFunction(exit);
        return state;
    }

    private static void Lead(ReadOnlySpan<Machine.State> from, Machine.State to, params ReadOnlySpan<EFSMEvent> events)
    {
        foreach (var state in from)
        {
            foreach (var e in events)
                state.AddTransition((uint)e, to);
        }
    }
}
