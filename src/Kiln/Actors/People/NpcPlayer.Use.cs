/*
 * Runs the timed use of a thing, from the player's approach to the aftermath. StartInteract halts
 * the player, leads him beside others if needed and gets him on foot; BeginUse then starts his
 * animation and the progress bar. When the bar finishes, EndUse runs as a coroutine that moves,
 * turns or removes the thing and finally releases the player. The settings come from the define's
 * parameters, read by position.
 */
using System.Collections;
using System.Numerics;
using SafeCoroutine;
using zr;

/// <remarks>Things, and some creatures, are used for a while instead of being talked to.</remarks>
public partial class NpcPlayer
{
    private const string DefaultUseAnimation = "action_1";

    /// <summary>The parameters of the function INTERACTION, in order.</summary>
    private enum Use
    {
        /// <summary>
        /// Each value is cast to the index given to GetParam, so reordering the members would read
        /// the wrong parameters.
        /// </summary>
        Seconds,
        GoneAfterwards,
        Turns,
        BrokenOffByBlows,
        PlayerAnimation,
        OwnAnimation,
        MarkerScale,
    }

    internal bool IsUsable => Define?.Function == NpcDefine.EFunction.INTERACTION;

    /// <summary>Makes the local player use this thing while the bar runs. The callback runs only if he is not interrupted.</summary>
    public void StartInteract(Action? finishCallback)
    {
        if (Game.Instance.GetLocalPlayer() is not { } player || Define is not { } define)
            return;

        player.Halt();
        // Taken before the walk aside, so that a change of the counter on the way cancels the use.
        var decisions = TargetPathManager.Instance.Counter;
        if (StepAside(player, UseOnFoot) == 0)
            UseOnFoot();

        void UseOnFoot() => player.OnFoot(
            () => !IsDestroy && BeginUse(player, define, finishCallback),
            isStillWanted: () => !IsDestroy && decisions == TargetPathManager.Instance.Counter);
    }

    private bool BeginUse(Actor player, NpcDefine define, Action? finishCallback)
    {
        // Comes first, so that a refusal leaves no bar running and the offer in place.
        if (!player.BeginInteraction(Param(Use.PlayerAnimation) is { Length: > 0 } animation ? animation : DefaultUseAnimation))
            return false;
        if (Param(Use.OwnAnimation) is { Length: > 0 } own)
            Play(own);

        var brokenOffByBlows = Number(Use.BrokenOffByBlows) > 0;
        CommonSliderHelper.Interrupt(true);
        CommonSliderHelper.Start(
            Number(Use.Seconds), define.ConstBtnText, define.ConstBtnPic, () => Play(EAnimation.idle), Finish, brokenOffByBlows, this);
        player.CanBeInterruptedWhenInInteractionAndBeAttacked = brokenOffByBlows;
        // OnTouchExit compares this id with ExcelId to break off the use when the player leaves
        // the radius.
        player.CurInteractNpcId = ExcelId;
        WithdrawOffer();
        TargetPathManager.Instance.TaskNavigationActive(false);
        return true;

        void Finish()
        {
            if (!IsDestroy)
                CoroutineManager.StartCoroutine(EndUse(define, finishCallback));
        }
    }

    private IEnumerator EndUse(NpcDefine define, Action? finishCallback)
    {
        yield return new WaitForCondition(() => !IsAttacking() || IsInSkillActionEndingStage());
        if (define.PosAfterInteraction != Vector3.Zero)
        {
            WalkTo(define.PosAfterInteraction);
            // Lets a frame pass before IsWalking is first asked about the new walk.
            yield return null;
        }
        yield return new WaitForCondition(() => !IsWalking());

        if (define.OriAfterInteraction != Vector3.Zero)
            TurnDir(define.OriAfterInteraction);
        if (define.IdleAfterInteraction.Length > 0)
            Play(define.IdleAfterInteraction);
        finishCallback?.Invoke();
        // The callback may already have destroyed the thing, hence the second check.
        if (Number(Use.GoneAfterwards) > 0 && !IsDestroy)
            NpcManager.Instance.DestroyNpc(this);

        if (Game.Instance.GetLocalPlayer() is { } player)
        {
            player.Stop();
            player.CurInteractNpcId = 0;
        }
    }

    private string Param(Use which) => Define?.GetParam((int)which) ?? "";

    private int Number(Use which) => DBTextResource.ParseI(Param(which));
}
