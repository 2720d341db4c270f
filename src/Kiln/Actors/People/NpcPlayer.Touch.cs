using System.Numerics;
using Hearth;
using zr;
using zr.ui.wui;

/// <remarks>The player touches a person by coming within the radius. The person responds if tapped, or if the player was led there.</remarks>
public partial class NpcPlayer
{
    private const float TurnSeconds = 0.2f;

    /// <summary>Degrees by which a rider turns aside, to keep his mount's head out of the person's face.</summary>
    private const float RiderTurn = 55;

    /// <summary>Distance at which the longest mount touches nobody.</summary>
    private const float RiderRoom = 2;

    public bool CanClickNPC = true;

    private bool _wasTapped;
    private Vector3 _originalDirection;

    /// <summary>The id of the walk that leads the player beside others who stand here; 0 for none.</summary>
    private int _stepAside;

    public bool IsTouching { get; private set; }

    public bool IsLocalPlayerCloseEnoughToEnter =>
        Define is { Radius: var radius } && Trans is { } own && Game.Instance.GetLocalPlayer()?.Trans is { } player
        && Vector3.DistanceSquared(player.Position, own.Position) < radius * radius;

    public bool IsLocalPlayerCloseEnoughToExit => IsLocalPlayerCloseEnoughToEnter;

    /// <summary>Whether the player is being led to this person without travel boots.</summary>
    public bool IsInNavigating =>
        NodeId != 0 && NpcManager.Instance.NavigatingNpcId == NodeId && NpcManager.Instance.TravelBootsJumpNpcId != NodeId;

    /// <summary>Whether the player is on his way beside others who stand before this person.</summary>
    internal bool IsLeadingAside => _stepAside != 0;

    /// <summary>Handles a tap; one from far away first leads the player here.</summary>
    public void OnClicked()
    {
        if (IsEscortNPC || !CanClickNPC)
            return;

        if (IsLocalPlayerCloseEnoughToEnter)
        {
            _wasTapped = true;
            FireNpcTouch();
        }
        else if (Game.Instance.GetLocalPlayer() is { } player && !player.IsDead())
        {
            TargetPathManager.Instance.Reset();
            TargetPathManager.Instance.GoToNpcPos(SceneHelp.Instance.CurSceneID, NodeId, null, 0);
        }
    }

    /// <summary>Responds as to a tap, wherever the player is.</summary>
    public void EnterTouchArea()
    {
        IsTouching = true;
        FireTouchEvent();
    }

    /// <summary>Responds if tapped, or if the player was led here. Returns whether the person has responded, or has offered to be used.</summary>
    public bool FireNpcTouch()
    {
        if (IsTouching && (_wasTapped || IsInNavigating))
            return FireTouchEvent();
        if (IsTouching && TaskHelper.ProcessTouchInteractTasksNpc(this))
            return true;
        if (NpcData?.Id != TaskHelper.TransferingNpcId)
            return false;

        TaskHelper.TransferingNpcId = 0;
        return FireTouchEvent();
    }

    /// <summary>Responds to the player: a task comes first, then a wedding, then the person's own window.</summary>
    /// <returns>False if the player does not touch the person.</returns>
    public bool FireTouchEvent()
    {
        if (!IsTouching)
            return false;
        if (CommonSliderHelper.IsInteracting(this))
        {
            UINotice.Tip("ACTIION_ONGOING");
            return true;
        }

        if (Game.Instance.GetLocalPlayer() is { } player && !player.IsAttacking())
        {
            player.Halt();
            if (!IsUsable && player.mRideCtrl?.IsInRideAndResLoaded() == true)
                PullUpBeside(player);
        }
        if (!TaskHelper.ProcessTouchTasksNpc(this) && !MarryHelper.ProcessTouchMarryNpc(this))
            NpcHelper.ProcessNpcFunction(this);
        TargetPathManager.Instance.StopPlayerAndReset(setAutoFightingFalse: true, isStopLocalPlayer: false);

        SetSelectEffect(true);
        if (!IsUsable || Param(Use.Turns) != "0")
            TurnToLocalPlayer();
        if (IsPlaying(Define?.IdleAni ?? ""))
            Relax();
        return true;
    }

    public void TurnToLocalPlayer()
    {
        if (Game.Instance.GetLocalPlayer()?.Trans is not { } player || Trans is not { } own)
            return;

        var direction = (player.Position - own.Position) with { Y = 0 };
        if (direction == Vector3.Zero)
            return;

        var turn = TweenRotation.Begin(own.SceneObject, TurnSeconds, Rotations.Look(direction));
        turn.quaternionLerp = true;
        turn.onFinished = _ => TurnDir(direction);
    }

    public void TurnToOriginalDir()
    {
        if (Game.Instance.GetLocalPlayer() != null)
            TurnDir(_originalDirection);
    }

    /// <summary>Turns a rider aside from the person. A rider who stands too close first steps back, as far as there is room.</summary>
    private void PullUpBeside(Actor rider)
    {
        var away = (rider.Position - Position) with { Y = 0 };
        var isClose = away != Vector3.Zero && away.Length() < RiderRoom;
        var place = isClose ? InstanceHelper.ClampInWalkableRange(Position + Vector3.Normalize(away) * RiderRoom, RiderRoom) : default;
        if (!isClose || rider.MoveCtrl?.TryWalkToAlong(place, () => Turn(rider, RiderTurn)) is null or 0)
            Turn(rider, RiderTurn);
    }

    /// <param name="aside">Degrees between the player's new direction and the way to this person.</param>
    private void Turn(Actor player, float aside)
    {
        var way = (Position - player.Position) with { Y = 0 };
        if (player.Trans is not { } place || way == Vector3.Zero)
            return;
        var direction = Rotations.Look(way) * Rotations.About(Vector3.UnitY, aside);
        TweenRotation.Begin(place.SceneObject, TurnSeconds, direction).quaternionLerp = true;
    }

    private void WatchTouchArea()
    {
        if (IsEscortNPC)
            return;

        if (IsTouching && !IsLocalPlayerCloseEnoughToExit)
            OnTouchExit();
        else if (!IsLocalPlayerCloseEnoughToEnter)
            _stepAside = 0; // He may have been put elsewhere on his way.
        else if (!IsTouching && !IsPlayerSteppingAside())
            OnTouchEnter();
    }

    /// <summary>Whether the player came to meet this person, but found others in his place and is still on the way beside them.</summary>
    private bool IsPlayerSteppingAside()
    {
        if (Game.Instance.GetLocalPlayer() is not { MoveCtrl: { } move } player)
            return false;

        if (_stepAside == 0 && (_wasTapped || IsInNavigating))
            _stepAside = StepAside(player, null);
        else if (_stepAside != move.WalkId)
            _stepAside = 0;
        return _stepAside != 0;
    }

    /// <summary>Leads the player beside others who stand where he is. Returns the id of the walk; 0 if he can stay.</summary>
    private int StepAside(Actor player, Action? arrived)
    {
        var place = ElbowRoom.Find(player, Position);
        return place == player.Position ? 0 : player.MoveCtrl?.TryWalkToAlong(place, Arrive) ?? 0;

        void Arrive()
        {
            Turn(player, 0);
            arrived?.Invoke();
        }
    }

    private void OnTouchEnter()
    {
        IsTouching = true;
        FireNpcTouch();
        TargetPathManager.Instance.NotifyMetNpc(NodeId);
    }

    /// <summary>Ends the touch. While a dialog window is open the touch stays, and is checked again in the next frame.</summary>
    private void OnTouchExit()
    {
        if (Game.Instance.GetLocalPlayer()?.CurInteractNpcId == ExcelId)
            CommonSliderHelper.Interrupt(true);

        if (DialogManager.IsTalking)
            return;

        _wasTapped = IsTouching = false;
        if (DialogManager.Instance.CheckIsDialogNpc(this))
            DialogManager.Instance.SkipDialog();
        UIManager.Instance.CloseSysWindow(NpcHelper.WindowName);
        SetSelectEffect(false);
        TurnToOriginalDir();
        ClientEventMgr.FireWith(ClientEvent.CE_NPCLEAVED, UID);
        WithdrawOffer();
    }

    private void WithdrawOffer() => ClientEventMgr.FireWith(ClientEvent.INTERACT_TASK_NPC_UNTOUCHED, this);
}
