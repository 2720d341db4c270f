using System.Collections;
using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Gives the actor another body for a while: an actor type's for a buff, a plain model for the mecha form.</summary>
/// <remarks>Shifts and undos go through a queue. A buff's shape takes precedence over the mecha form, which returns after it.</remarks>
public partial class AvatarCtrl
{
    /// <summary>Shifts and undos in their order; null until the first one, since most actors never change shape.</summary>
    private CommandInvoker? _commands;

    private Routine? _commandLoop;

    /// <summary>A shift not yet queued; a later one replaces it.</summary>
    private Routine? _waitingShift;

    /// <summary>What an undo restores: the look, or the template of an actor without a look.</summary>
    private AvatarProperty? _savedLook;

    private string? _savedTemplate;

    /// <summary>True from the request for a buff's shape until the request to undo it.</summary>
    private bool _buffWantsShape;

    /// <summary>Number of queued undos that have not begun.</summary>
    private int _queuedUnshifts;

    /// <summary>True from the request for a shift until its undo begins.</summary>
    public bool IsShapeShift { get; private set; }

    /// <summary>True from the start of a shift or undo until its model has loaded.</summary>
    public bool IsShapeProcessing { get; private set; }

    /// <summary>The state value of the buff's shape; 0 without one.</summary>
    public byte ShiftState { get; private set; }

    /// <summary>The actor type whose model a buff has imposed; 0 if none.</summary>
    public uint ShiftTargetActorId { get; private set; }

    /// <summary>Whether the actor has its own shape, with no other one pending.</summary>
    internal bool KeepsOwnShape => !IsShapeShift && _commands is not { IsIdle: false };

    private bool IsOffMount => mOwner?.mRideCtrl?.IsInUnRideAndResLoaded() != false;

    /// <summary>Whether the shape is a player's. Other shapes have no movements for the fighting stance.</summary>
    public bool IsShiftRoleTypeIsPlayer() =>
        IsShapeShift && ShiftTargetActorId != 0 && (EUnitType)RoleHelp.GetRoleTypeById(ShiftTargetActorId) == EUnitType.UNITTYPE_PLAYER;

    /// <param name="shift">False to return to the actor's own shape.</param>
    public void ShapeShift(bool shift, uint type_id, byte shift_state, uint model_id)
    {
        Stop(ref _waitingShift);
        if (LiveOwner is not { } owner)
            return;
        if (!shift)
        {
            _buffWantsShape = false;
            _queuedUnshifts++;
            Queue(new UnShapeShiftCommand(this, type_id, shift_state));
            return;
        }

        IsShapeShift = true;
        _buffWantsShape |= type_id != 0;
        if (owner.mRideCtrl?.IsRiding() == true)
            owner.mRideCtrl.UnRide(false, null);
        _waitingShift = StartOnHeart(
            IsOffMount ? WaitForProcessModel(type_id, shift_state, model_id) : WaitForUnRide(type_id, shift_state, model_id));
    }

    public IEnumerator WaitForUnRide(uint type_id, byte shift_state, uint model_id)
    {
        while (!IsOffMount)
            yield return null;
        Queue(new ShapeShiftCommand(this, type_id, shift_state, model_id));
    }

    public IEnumerator WaitForProcessModel(uint type_id, byte shift_state, uint model_id)
    {
        while (IsProcessingModel)
            yield return null;
        Queue(new ShapeShiftCommand(this, type_id, shift_state, model_id));
    }

    /// <summary>Shifts into a buff's shape.</summary>
    public IEnumerator ShapeShiftImpl(uint type_id, byte shift_state)
    {
        if (LiveOwner is not null && IsMechaShift)
            yield return RestoreOwnShape(AvatarShowType.NORMAL);
        if (LiveOwner is null)
            yield break;

        ShiftState = shift_state;
        SaveLastStateBeforeShift(type_id);
        _showType = AvatarShowType.BUFF_SHIFT;
        yield return RecreateFromTemplate(RoleHelp.GetTemplateName(type_id, false), RoleHelp.GetTemplateScale(type_id));
        OnShapeShiftProcessEnd(type_id);
    }

    /// <summary>Shifts into a model from the model table.</summary>
    public IEnumerator ShapeShiftImpl(uint model_id)
    {
        if (LiveOwner is not { } owner)
            yield break;
        SaveLastStateBeforeShift(owner.ActorId);
        var scale = new Vector3(ModelHelper.GetModelScale(model_id));
        yield return RecreateFromTemplate(ModelHelper.GetModelTemplate(model_id, false), scale);
        ModelScale = scale;
        OnShapeShiftProcessEnd();
    }

    /// <summary>Returns to the actor's own shape, whatever the arguments.</summary>
    public IEnumerator UnShapeShifeImpl(uint type_id, byte shift_state)
    {
        _queuedUnshifts = Math.Max(0, _queuedUnshifts - 1);
        if (LiveOwner is null)
            yield break;
        yield return RestoreOwnShape(_ownShowType);
        ResumeOwnShowType();
    }

    public void SaveLastStateBeforeShift(uint type_id)
    {
        // An undo queued before this shift clears IsShapeShift.
        IsShapeShift = true;
        IsShapeProcessing = true;
        // A look that is already saved is newer than the shown one, or belongs to the actor's own shape beneath another one.
        _savedLook ??= GetLatestAvatartProperty();
        if (_savedLook is null)
            _savedTemplate ??= GetLatestAvatarTemplate();

        InterruptOwner(shifted: true);
        if (mOwner?.IsLocalPlayer == true)
            ClientEventMgr.FireWith(ClientEvent.CE_SHAPE_SHIFT_BEGIN, type_id);
    }

    public void OnShapeShiftProcessEnd(uint shapeTargetId)
    {
        ShiftTargetActorId = shapeTargetId;
        IsShapeProcessing = false;
        ModelScale = RoleHelp.GetTemplateScale(shapeTargetId);
        ShowBossBubble();
    }

    public void OnShapeShiftProcessEnd()
    {
        IsShapeProcessing = false;
        Callbacks.CallOnce(ref _shiftEnded);
        ShowBossBubble();
    }

    public void OnUnShapeShiftProcessEnd()
    {
        ShiftTargetActorId = 0;
        IsShapeProcessing = false;
        if (LiveOwner is not { } owner)
            return;
        if (RiderAvatar is null)
            ModelScale = RoleHelp.GetTemplateScale(owner.ActorId);
        ClientEventMgr.FireWith(ClientEvent.CE_BOSS_HIDE_BUBBLE, owner);
    }

    public void SetOtherPartStateByShiftState(bool isShift)
    {
        SetFootprintShow(!isShift);
        if (isShift)
            HideFootprintCopyShow();
    }

    private IEnumerator RestoreOwnShape(AvatarShowType showType)
    {
        var owner = mOwner!;
        IsShapeShift = false;
        ShiftState = 0;
        IsShapeProcessing = true;
        LeaveMechaForm();
        _showType = showType;
        InterruptOwner(shifted: false);
        if (owner.IsLocalPlayer)
            ClientEventMgr.Fire(ClientEvent.CE_SHAPE_SHIFT_END);

        // With a rider, the shift never took place, and the model is the mount.
        if (RiderAvatar is null)
            yield return RebuildOwnModel(owner);
        OnUnShapeShiftProcessEnd();
    }

    private IEnumerator RebuildOwnModel(Actor owner)
    {
        var scale = RoleHelp.GetTemplateScale(owner.ActorId);
        var look = _savedLook ?? GetLatestAvatartProperty();
        var template = _savedTemplate ?? GetLatestAvatarTemplate();
        (_savedLook, _savedTemplate) = (null, null);
        if (look is null)
        {
            yield return RecreateFromTemplate(template, scale);
            yield break;
        }

        SetAvatarProperty(look, look.Pair, false);
        yield return CreateModelFromModleList(Vector3.Zero, Quaternion.Identity, scale, null);
        if (LiveOwner?.ActorMachine is { } machine && owner.IsInInteraction() && OrNone(machine.InteractionAniName) is { } clip)
            owner.Play(clip, 0);
    }

    private void InterruptOwner(bool shifted)
    {
        mOwner?.SkillEffectPlayer?.ClearEffects(false);
        if (mOwner?.IsAttacking() == true)
            mOwner.Stop();
        FireOwnerEvent(Actor.ActorEvent.SHAPE_SHIFT, new CEventBaseArgs(shifted));
    }

    private void ShowBossBubble()
    {
        if (LiveOwner is { } owner && owner.IsShowBossBubble)
            ClientEventMgr.FireWith(ClientEvent.CE_BOSS_SHOW_BUBBLE, owner);
    }

    private void Queue(ICommand command) => (_commands ??= new CommandInvoker()).PushCommand(command);

    /// <summary>Tells the buttons. The player's next actor takes on the shape anew, unless it has ended meanwhile.</summary>
    private void EndShiftWithActor()
    {
        if (IsShapeShift && mOwner is { IsLocalPlayer: true })
            ClientEventMgr.Fire(ClientEvent.CE_SHAPE_SHIFT_END);
    }

    private void StopShifts()
    {
        Stop(ref _waitingShift);
        Stop(ref _waitingLeave);
        Stop(ref _commandLoop);
        _commands?.Stop();
    }
}
