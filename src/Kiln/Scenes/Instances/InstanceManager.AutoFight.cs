using Hearth;
using Net;

namespace zr;

public partial class InstanceManager
{
    /// <summary>Experience is measured over half a minute and reported per minute.</summary>
    private const float ReportSeconds = 30;

    private const uint ExpFromFighting = 1;

    private bool _isAutoFighting;

    /// <summary>Seconds without input since the player took over.</summary>
    private float _idleTime;

    /// <summary>Idle seconds after which auto-fight resumes; read whenever it is switched or paused.</summary>
    private float? _recoverTime;

    private float _reportTime;
    private ulong _exp;
    private ulong _lastExp;
    private bool _showsExpReport = true;
    private Dictionary<uint, uint>? _targetSubstitutes;

    /// <summary>Cannot change before the system has opened or while the player is leaping out of the map.</summary>
    public bool IsAutoFighting
    {
        get => _isAutoFighting;
        set
        {
            if (value != _isAutoFighting && DBSysConfig.Instance?.GetConfigById(GameConst.SYS_AUTO_FIGHT) is { IsOpened: true }
                && !InstanceHelper.IsJumpingOut())
                SwitchAutoFight(value);
        }
    }

    /// <summary>Auto-fight was switched on to last, not for a task. Ordinary tasks then do not continue by themselves.</summary>
    public bool IsOnHook { get; set; }

    /// <summary>Auto-fight is on, but the player's own input has taken over for now.</summary>
    public bool IsInBreakingAutoFight { get => _isAutoFighting && field; private set; }

    /// <summary>Whether auto-fight was on before a skill that closes in on its target. Such a skill switches auto-fight off meanwhile.</summary>
    public bool IsAutoFightingBeforeQuickClose { get; set; }

    /// <summary>The local player is charging a skill.</summary>
    public bool IsInCastingReadyStage { get; private set; }

    public float InCastingReadyStageMaxInterval { get; private set; }

    public bool IsShowAutoFightingGotExp
    {
        set
        {
            _showsExpReport = value;
            if (!value)
                HideExpReport();
        }
    }

    private static float RecoverTime => GameConstHelper.GetFloat("GAME_AUTO_FIGHT_BREAK_RECOVER_TIME");

    public void SetOnHook(bool isOnHook) => IsAutoFighting = IsOnHook = isOnHook;

    /// <summary>Sets the switch without any event, and starts to count experience anew.</summary>
    public void SetIsAutoFightingOutsideInstance(bool isAutoFighting) => (_isAutoFighting, _reportTime, _exp) = (isAutoFighting, 0, 0);

    /// <summary>The switch stays on, so auto-fight resumes once the player has been idle for a while.</summary>
    public void PauseAutoFighting(bool isShowTips)
    {
        if (!InstanceHelper.InstanceIsInPlay() || !_isAutoFighting || Game.Instance.GetLocalPlayer() is not { } player || !player.GetAIEnable())
            return;

        player.ActiveAI(false);
        player.AttackCtrl?.ClearCacheSkill();
        GameInput.Instance.EnableInput(true, false);
        (_idleTime, _recoverTime) = (0, RecoverTime);
        if (isShowTips)
            UINotice.Tip("AUTO_FIGHT_PAUSE");
    }

    /// <summary>Sets the kind of monster that auto-fight looks for. The constants may name another kind to fight instead.</summary>
    public void SetAutoFightingTargetMonsterId(uint targetMonsterId)
    {
        if (Game.Instance.GetLocalPlayer() is not LocalPlayer player || player.GetAI() is not BehaviourAI ai)
            return;

        _targetSubstitutes ??= DBTextResource.ParseArrayUintUint(GameConstHelper.GetString("GAME_AUTO_FIGHT_TARGET_TRANSFER"))
            .Where(pair => pair.Count >= 2).DistinctBy(pair => pair[0]).ToDictionary(pair => pair[0], pair => pair[1]);
        ai.RunningProperty.TargetMonsterId = _targetSubstitutes.GetValueOrDefault(targetMonsterId, targetMonsterId);
    }

    public void SetInCastingReadyStage(bool flag, float max_castingReady_interval)
    {
        if (flag == IsInCastingReadyStage)
            return;
        (InCastingReadyStageMaxInterval, IsInCastingReadyStage) = (max_castingReady_interval, flag);
        ClientEventMgr.Fire(ClientEvent.CE_CHANGE_LOCALPLAYER_CASTINGREADY_STATGE);
    }

    public void Update()
    {
        if (!InstanceHelper.InstanceIsInPlay() || Game.Instance.GetLocalPlayer() is not { } player)
            return;

        if (Application.Input.Touches.Count > 0)
            _idleTime = 0;
        if (_isAutoFighting && !player.GetAIEnable() && GameInput.Instance.GetEnableInput())
            AwaitIdleness(player);

        _reportTime += Application.Clock.Delta;
        if (_reportTime > ReportSeconds)
            ReportExp();
    }

    private static void HideExpReport() => ClientEventMgr.Fire(ClientEvent.SHOW_AUTO_BATTLE_GET_EXP, new CEventObjectArgs([false, 0]));

    private void SwitchAutoFight(bool isOn)
    {
        (_isAutoFighting, _idleTime, _recoverTime, _reportTime, _exp) = (isOn, 0, RecoverTime, 0, 0);
        var player = Game.Instance.GetLocalPlayer();
        if (isOn)
        {
            (player as LocalPlayer)?.ActiveAI(true);
            IsInBreakingAutoFight = false;
        }
        else
        {
            StopFighting(player);
        }

        ClientEventMgr.Fire(ClientEvent.UPDATE_AUTO_BATTLE_UI);
        TargetPathManager.Instance.TaskNavigationActive(false);

        // A listener may have switched it back.
        if (_isAutoFighting != isOn)
            return;
        ClientEventMgr.Fire(ClientEvent.CE_AUTO_FIGHT_STATE_CHANGED);
        NetClient.CrossClient.Send(new C2SNwarClientAuto { state = isOn ? 1u : 0 });
    }

    private void StopFighting(Actor? player)
    {
        player?.ActiveAI(false);
        if (player?.IsWalking() == true)
            player.MoveCtrl?.TryWalkAlongStop();
        player?.AttackCtrl?.ClearCacheSkill();
        HideExpReport();
        IsOnHook = false;
    }

    private void AwaitIdleness(Actor player)
    {
        IsInBreakingAutoFight = true;
        if (!player.IsWalking() && !player.IsAttacking())
            _idleTime += Application.Clock.Delta;
        if (_idleTime <= (_recoverTime ??= RecoverTime) || player.IsInInteraction())
            return;

        player.ActiveAI(true);
        IsInBreakingAutoFight = false;
        if (player is { Trans: { } place } && player.GetAI() is BehaviourAI ai)
            ai.RunningProperty.OriginalSelfActorPos = place.Position;
    }

    private void OnExpAdded(CEventBaseArgs? args)
    {
        if (args is CEventObjectArgs { Value: [ulong amount, ExpFromFighting, ..] })
            _exp += amount;
    }

    private void ReportExp()
    {
        var gained = _exp;
        (_reportTime, _exp) = (0, 0);
        if (gained == 0)
        {
            HideExpReport();
            return;
        }

        _lastExp = _lastExp == 0 ? gained : (gained + _lastExp) / 2;
        if (_showsExpReport && Rules is { m_IsShowAutoFightingGotExp: true })
            ClientEventMgr.Fire(ClientEvent.SHOW_AUTO_BATTLE_GET_EXP, new CEventObjectArgs([true, _lastExp * 2]));
    }
}
