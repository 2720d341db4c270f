using System.Globalization;
using Hearth;
using Net;
using Timer = Utils.Timer;

namespace zr.instance_behaviour;

/// <summary>Runs the five seconds in which the local player channels a boss's chip, and shows other players doing so.</summary>
/// <remarks>Scripts start the channel. The chip itself is requested once the server has confirmed an unbroken end.</remarks>
[ScriptVisible]
public class PickBossChipBehaviour : Behaviour
{
    private const string Sound = "Assets/Res/Sound/sfx/09xihun.ogg";
    private const float ChannelSeconds = 5;
    private const float AnswerSeconds = 5;
    private const float TickMilliseconds = 100;
    private const uint Completed = 0;
    private const uint Broken = 1;

    /// <summary>Real time of the latest request, as long as it may be unanswered.</summary>
    private static float? _askedAt;

    private readonly Subscriptions _events = new();

    /// <summary>Set while the channel runs.</summary>
    private Timer? _timer;

    /// <summary>Chip of the last channel, even after its end.</summary>
    private PkgDropGive? _chip;
    private uint _dropType;
    private float _startedAt;
    private uint _sound;

    static PickBossChipBehaviour() => Kiln.Singletons.Register(() => _askedAt = null);

    private static float Now => Application.Clock.RealTime;

    /// <summary>False for some seconds after a chip has been requested.</summary>
    public static bool CheckSendPickPackageOvertime()
    {
        if (Now - _askedAt > AnswerSeconds)
            _askedAt = null;
        return _askedAt is null;
    }

    public override void Enter(params object?[] param)
    {
        Game.Instance.On<S2CNwarPickBossChipStart>(OnChannelStarted);
        Game.Instance.On<S2CNwarPickBossChipStop>(OnChannelStopped);
        _events.Add(OnStartPickUpLocalPlayer, ClientEvent.CE_PICK_DROP_START_PICK_UP_LOCALPLAYER);
        _events.Add(OnBreakPickBossChip, ClientEvent.CE_PICK_DROP_BREAK_PICK_UP);
        _events.Add(OnDisappearBossChip, ClientEvent.CE_PICK_DROP_DISAPPEAR_BOSS_CHIP);
        _events.Add(OnLocalPlayerExitInteraction, ClientEvent.CE_LOCAL_PLAYER_EXIT_INTERACTION);
        _events.Add(OnTimeLineFinish, ClientEvent.CE_TIMELINE_FINISH);
        StopAnim(is_break: true, exec_finish_action: true);
    }

    public override void Exit()
    {
        Game.Instance.Off<S2CNwarPickBossChipStart>(OnChannelStarted);
        Game.Instance.Off<S2CNwarPickBossChipStop>(OnChannelStopped);
        _events.Clear();
        StopAnim(is_break: true, exec_finish_action: true);
    }

    /// <param name="args">The chip's record, and its drop type as decimal text.</param>
    public void OnStartPickUpLocalPlayer(CEventBaseArgs? args)
    {
        if (_timer is not null || args is not CEventEventParamArgs { Values: [PkgDropGive chip, var type, ..] }
            || !uint.TryParse(type?.ToString(), CultureInfo.InvariantCulture, out var dropType) || Fight.LocalPlayer is not { } player)
        {
            return;
        }

        InstanceManager.Instance.IsAutoFighting = false;
        _timer = new Timer(TickMilliseconds, true, float.MaxValue, (Timer.DetalCallback)UpdatePick);
        (_chip, _dropType, _startedAt) = (chip, dropType, Now);

        var target = player.Position;
        if (InstanceDropManager.Instance.GetDrop(chip.oid) is { } drop)
        {
            target = drop.Transform.Position;
            (player as Player)?.StartPickUpBossChipEffect(target);
        }

        var action = new PkgNwarPickBossChip { uuid = player.UID.obj_idx, oid = chip.oid, pos = target.ToWire() };
        NetClient.CrossClient.Send(new C2SNwarPickBossChipStart { action = action });
        _sound = AudioManager.Instance.PlayAudio_dynamic_out(Sound, false, 1);
    }

    public void UpdatePick(float remainTime)
    {
        if (remainTime > 0)
            return;

        var progress = (Now - _startedAt) / ChannelSeconds;
        if (TimelineManager.Instance.IsDirectorPlaying() || (Fight.LocalPlayer is { } player && HasLetGo(player)))
            StopAnim(is_break: true, exec_finish_action: false);
        else if (progress >= 1)
            StopAnim(is_break: false, exec_finish_action: false);
        else
            ShowProgress(true, progress);
    }

    /// <param name="exec_finish_action">The player stands up now instead of after the server's answer.</param>
    public void StopAnim(bool is_break, bool exec_finish_action)
    {
        if (_timer is null)
            return;

        AudioManager.Instance.StopAudio_dynamic(_sound);
        if (is_break)
            UINotice.Tip("WORLD_BOSS_PICK_STOP_TIPS");
        NetClient.CrossClient.Send(new C2SNwarPickBossChipStop { type = is_break ? Broken : Completed });
        _timer.Destroy();
        (_timer, _sound) = (null, 0);
        ShowProgress(false, 0);
        if (exec_finish_action)
            (Fight.LocalPlayer as Player)?.FinishPickUpEffect();
    }

    /// <summary>Requests the chip of the last channel from the server.</summary>
    public void FinishPickImmediately()
    {
        if (_chip is null)
            return;
        if (DropComponent.LacksRoom(_chip))
        {
            UINotice.Tip("BAG_IS_FULL");
            return;
        }

        DropBehaviour.Request(_chip, _dropType);
        _askedAt = Now;
    }

    public void OnBreakPickBossChip(CEventBaseArgs? args)
    {
        if (args?.arg is not null)
            StopAnim(is_break: false, exec_finish_action: false);
    }

    public void OnDisappearBossChip(CEventBaseArgs? args)
    {
        if (_timer is null || args?.arg != _chip)
            return;
        StopAnim(is_break: true, exec_finish_action: false);
        Fight.LocalPlayer?.Stand();
    }

    public void OnLocalPlayerExitInteraction(CEventBaseArgs? args) => StopAnim(is_break: true, exec_finish_action: false);

    public void OnTimeLineFinish(CEventBaseArgs? args)
    {
        if (args?.arg is uint timeline && GameConstHelper.GetUintList("GAME_PICK_BOSS_CLIP_TIMELINE_ID").Contains(timeline))
            FinishPickImmediately();
    }

    /// <summary>A player still dismounting has not started, and so has not stopped.</summary>
    private static bool HasLetGo(Actor player) =>
        DropComponent.IsHindered(player) || !(player.IsInInteraction() || player.mRideCtrl?.IsRideTobeLoaded() == true);

    private static void ShowProgress(bool isShown, object progress) =>
        ClientEventMgr.Fire(ClientEvent.CE_PICK_DROP_CONTROL_SLIDER, new CEventObjectArgs([isShown, progress]));

    private static void OnChannelStarted(S2CNwarPickBossChipStart message)
    {
        if (message.action is not { } action || ActorHelper.IsLocalPlayer(action.uuid) || SceneHelp.Instance.IsInWorldBossExperienceInstance
            || Fight.Unit(action.uuid) is not Player player)
        {
            return;
        }

        player.StartPickUpBossChipEffect(
            InstanceDropManager.Instance.GetDrop(action.oid) is { Transform.Parent: not null } drop
                ? drop.Transform.Position
                : action.pos.ToGround());
    }

    private void OnChannelStopped(S2CNwarPickBossChipStop message)
    {
        var isOwn = ActorHelper.IsLocalPlayer(message.uuid);
        if (Fight.Unit(message.uuid) is not Player player || (!isOwn && SceneHelp.Instance.IsInWorldBossExperienceInstance))
            return;

        player.FinishPickUpEffect();
        if (isOwn && message.type == Completed)
            FinishPickImmediately();
    }
}
