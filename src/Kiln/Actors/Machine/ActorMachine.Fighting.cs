/*
 * Runs the attack dash, the knock-back and death, as states that Init binds to the Enter, Update
 * and Exit methods here. Commands such as Kill and BeattackState raise events; the bound methods
 * then move the actor through the mover and choose its clips. A DeathInfo must be set before the
 * death that uses it, whereas a push is read in each frame of the knock-back. MoveSpeed is shared
 * with walking, which takes its clip's speed only if it finds zero, so knock-back and death reset
 * it.
 */
using System.Numerics;
using Hearth;

namespace zr;

/// <remarks>Dashes during attacks, knock-back and death.</remarks>
public partial class ActorMachine
{
    /// <summary>How the next death throws the body; speeds are in units per second.</summary>
    [ScriptVisible]
    public class DeathInfo
    {
        public bool IsFlying;
        public float MoveXSpeed;

        /// <summary>Loss of speed along the ground per second.</summary>
        public float MoveXFric;

        public float MoveYSpeed;
        public Vector3 MoveDir;
    }

    public const string DeathAnimation = "die";

    /// <summary>Seconds for which a rider reels; mounts have no clip for it.</summary>
    public const float C_BE_ATTACK_STATE_TIME_IN_RIDING = 1;

    private DeathInfo _death = new();
    private bool _knockBackEndsByItself;

    /// <summary>Goal and speed of a knock-back. Cleared after each knock-back, each walk and each blow without a reaction, since not every blow pushes.</summary>
    private (Vector3 Goal, float Speed)? _push;

    private float _verticalSpeed;
    private float _gravity = DBActor.Gravity;
    /// <summary>
    /// Latches that let the clips for falling and for landing start once per flight instead of in
    /// each frame.
    /// </summary>
    private bool _corpseFalls;
    private bool _corpseHasLanded;

    public bool IsAttacking { get; private set; }

    public bool IsBeattacking { get; private set; }

    public bool IsDead { get; private set; }

    /// <summary>
    /// Keeps the object itself, not a copy, until another is set; Die clears its IsFlying if the
    /// actor cannot fly.
    /// </summary>
    public DeathInfo DeathFlyInfo
    {
        set => _death = value;
    }

    private bool IsRiding => _owner.mRideCtrl?.IsRiding() == true;

    /// <summary>Kills the actor, after stopping any attack, which would not give way to death.</summary>
    public bool Kill()
    {
        Stop();
        return React(EFSMEvent.DE_Death);
    }

    public bool Relive()
    {
        if (!React(EFSMEvent.DE_Relive))
            return false;

        IsDead = false;
        AnnounceIfLocal(ClientEvent.CE_LOCAL_PLAYER_NWAR_REVIVE);
        return true;
    }

    /// <summary>Plays the reaction to a hit. An actor that walks or attacks shows none.</summary>
    public void BeattackState(Damage dam)
    {
        var isOpen = IsIdle || IsBeattacking || (IsInInteraction && _owner.CanBeInterruptedWhenInInteractionAndBeAttacked);
        if (!isOpen || _owner.HasBattleState(BattleStatusType.BATTLE_STATUS_TYPE_SBeattackMotionDisable))
        {
            _push = null;
            return;
        }
        if (dam.BeattackState != Damage.EBeattackState.BS_BendBack)
        {
            React(EFSMEvent.DS_BeAtkNormal);
            return;
        }

        // Stop brings the machine back to DS_Normal, from which DE_BeAtkBackward enters
        // DS_BeAttacking; a knock-back in progress thereby starts afresh.
        MoveSpeed = 0;
        Stop();
        BeattackBendback();
        if (!_owner.IsFreezeState)
            _owner.UnFreeze();
        React(EFSMEvent.DE_BeAtkBackward);
    }

    /// <summary>Makes the knock-back end with its clip.</summary>
    public void BeattackBendback() => _knockBackEndsByItself = true;

    /// <summary>Steers the dash; false if nothing changes.</summary>
    public bool MoveDirInAttacking(Vector3 dir)
    {
        if (!IsAttacking || Vectors.Near(dir, MoveDir))
            return false;

        MoveDir = Vectors.Normalize(dir);
        return true;
    }

    /// <summary>Sets the goal and speed of a knock-back; false if nothing changes.</summary>
    public bool MoveDstInBeAttacking(Vector3 dst, float moveSpeed)
    {
        if (_push is { } push && Vectors.Near(dst, push.Goal))
            return false;

        _push = (dst, moveSpeed);
        return true;
    }

    private void ExitAttacking(Machine.State state)
    {
        IsAttacking = false;
        _owner.GetCurSkill()?.Interrupt();
    }

    private void EnterDash(Machine.State state) => _cornerIsAnnounced = false;

    private void UpdateDash(Machine.State state) => _mover?.Move(MoveDir * (MoveSpeed * FrameTime), on_ground: true, slider: false);

    private void EnterKnockBack(Machine.State state)
    {
        _owner.Play(Actor.EAnimation.beAtk_Backward);
        _verticalSpeed = 0;
    }

    private void UpdateKnockBack(Machine.State state)
    {
        if (_knockBackEndsByItself && HasReeled(state.StateTime))
        {
            MoveSpeed = 0;
            _push = null;
            _knockBackEndsByItself = false;
            React(EFSMEvent.DE_Stop);
        }
        // DE_Stop above clears IsBeattacking through the state's exit, so no push follows the end.
        // Without a push the pattern does not match, and the actor reels on the spot. A speed of 4
        // and a frame of 0.05 seconds allow at most 0.2 units.
        if (IsBeattacking && _push is var (goal, speed))
            _mover?.Move(Vectors.MoveTowards(Vector3.Zero, WayTo(goal), speed * FrameTime), on_ground: true, slider: true);
    }

    /// <summary>
    /// Decided anew in each frame: a rider is timed by the state's clock, while others wait until
    /// their clip has stopped, for which the options of beAtk_Backward must exist.
    /// </summary>
    private bool HasReeled(float seconds) => IsRiding
        ? seconds >= C_BE_ATTACK_STATE_TIME_IN_RIDING
        : !_owner.IsPlaying(_owner.GetAnimationOptions(Actor.EAnimation.beAtk_Backward)!.Name);

    private void EnterDeath(Machine.State state)
    {
        _gravity = DBActor.Gravity;
        if (IsRiding)
            _owner.mRideCtrl!.UnRide(false, null);
        _owner.UnFreeze();
        _owner.BuffCtrl?.DelAllBuff();

        if (IsDead)
            _owner.SkillEffectPlayer?.PlayEffect(DeathAnimation);
        else
            Die();

        AnnounceIfLocal(ClientEvent.CE_LOCAL_PLAYER_NWAR_DEAD);
        if (_owner.IsOtherPlayerAtWorldBoss)
            _owner.SetNameLayoutVisiable(false);
    }

    private void Die()
    {
        IsDead = true;
        // The operator evaluates its right side even if IsFlying is false, so an actor that is not
        // shape-shifted needs options for floating at each death.
        _death.IsFlying &= !_owner.IsShapeShift && _owner.HasAnimation(_owner.GetAnimationOptions(Actor.EAnimation.floating)!.Name);
        if (!_death.IsFlying)
        {
            _owner.Play(Actor.EAnimation.death);
            return;
        }

        MoveDir = _death.MoveDir;
        MoveSpeed = _death.MoveXSpeed;
        _verticalSpeed = _death.MoveYSpeed;
        _gravity = _owner.ActorAttribute.Gravity;
        _corpseFalls = _corpseHasLanded = false;
        _owner.Play(Actor.EAnimation.floating);
    }

    private void UpdateDeath(Machine.State state)
    {
        if (_mover == null)
            return;
        if (_death.IsFlying)
        {
            UpdateFlight(_mover);
            return;
        }

        if (!_mover.IsGrounded)
            Fall(_mover, onGround: true);
        if (!_owner.IsInAnimationState(DeathAnimation))
            _owner.Play(DeathAnimation);
    }

    /// <summary>
    /// Rise, fall and landing follow each other here. The vertical speed is tested besides the
    /// ground, since a thrown body still stands on the ground in its first frame. With MoveYSpeed 0
    /// on the ground nothing moves: falling and falldown both start in the first update.
    /// </summary>
    private void UpdateFlight(MoveImpl mover)
    {
        if (_verticalSpeed > 0 || !mover.IsGrounded)
        {
            Fall(mover, onGround: false);
            // Stops at zero, or friction would drive the body backwards: 6 units per second with a
            // loss of 2 per second last 3 seconds.
            MoveSpeed = Math.Max(0, MoveSpeed - _death.MoveXFric * FrameTime);
        }
        if (_verticalSpeed > 0)
            return;

        if (!_corpseFalls)
            _owner.Play(Actor.EAnimation.falling);
        _corpseFalls = true;
        if (_corpseHasLanded || !mover.IsGrounded)
            return;

        _corpseHasLanded = true;
        _owner.Play(Actor.EAnimation.falldown);
    }

    /// <summary>
    /// Moves at the present speed, then applies gravity: 5 upwards with gravity 10 and a frame of
    /// 0.1 seconds rises 0.5 units and leaves 4. The Y of MoveDir is overwritten.
    /// </summary>
    private void Fall(MoveImpl mover, bool onGround)
    {
        mover.Move(((MoveDir * MoveSpeed) with { Y = _verticalSpeed }) * FrameTime, onGround, slider: false);
        _verticalSpeed -= _gravity * FrameTime;
    }

    private void ExitDeath(Machine.State state)
    {
        // Needed besides Relive, since a jump or a climb also leads out of death.
        IsDead = false;
        MoveSpeed = _verticalSpeed = 0;
        if (_owner.IsOtherPlayerAtWorldBoss)
            _owner.SetNameLayoutVisiable(true);
        AnnounceIfLocal(ClientEvent.CE_LOCAL_PLAYER_NWAR_REVIVE);
    }
}
