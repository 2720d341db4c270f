using Hearth;
using Timer = Utils.Timer;

namespace zr;

/// <summary>The single bar that runs while the player gathers or uses something; the scripts draw it.</summary>
[ScriptVisible]
public static class CommonSliderHelper
{
    private const float TickMilliseconds = 50;

    private static readonly Actor.ActorEvent[] _blowsAndSteps = [Actor.ActorEvent.EXITIDLE, Actor.ActorEvent.BEATTACK];
    private static readonly ClientEvent[] _controls = [.. PlayerControl.Events, ClientEvent.CE_LOCAL_PLAYER_EXIT_INTERACTION];

    private static Bar? _bar;

    static CommonSliderHelper() => Kiln.Singletons.Register(() => _bar = null);

    /// <summary>Replaces a running bar, whose callbacks are never called.</summary>
    /// <param name="pic">Name of a sprite.</param>
    /// <param name="canBeInterruptedWhenBeAttacked">Hits and forced moves also interrupt it; death and the player's own actions always do.</param>
    public static void Start(
        int second, string text = "", string pic = "", Action? interruptCallback = null, Action? finishCallback = null,
        bool canBeInterruptedWhenBeAttacked = true, NpcPlayer? npc_player = null)
    {
        Clear();
        var timer = new Timer(second * 1000, false, TickMilliseconds, UpdateTimer);
        _bar = new Bar
        {
            Timer = timer,
            Seconds = second,
            Text = text,
            Picture = pic,
            Npc = npc_player,
            Finished = finishCallback,
            Interrupted = interruptCallback,
        };

        if (Game.Instance.GetLocalPlayer() is { } player)
        {
            foreach (var disturbance in canBeInterruptedWhenBeAttacked ? _blowsAndSteps : [])
                player.SubscribeActorEvent(disturbance, OnDisturbed);
            player.SubscribeActorEvent(Actor.ActorEvent.DEAD, OnDisturbed);
        }
        foreach (var control in _controls)
            ClientEventMgr.Instance.SubscribeClientEvent(control, OnDisturbed);
        Show(_bar);
    }

    public static void Interrupt(bool executeCallback)
    {
        if (executeCallback)
            _bar?.Interrupted?.Invoke();
        Clear();
    }

    /// <summary>Whether this person's bar is running, from its first tick.</summary>
    public static bool IsInteracting(NpcPlayer? npc_player) => npc_player != null && _bar is { Progress: > 0 } && _bar.Npc == npc_player;

    private static void UpdateTimer(float remainTime)
    {
        if (_bar is not { } bar)
            return;

        if (remainTime > 0)
        {
            bar.Progress = (bar.Seconds - remainTime / 1000) / bar.Seconds;
            Show(bar);
            return;
        }

        bar.Progress = 0;
        Show(null);
        Finish(bar);
    }

    /// <summary>Runs the callback of a full bar, which may stop the player: that must not count as an interruption.</summary>
    /// <remarks>If the callback starts another bar, that bar is cleared at once.</remarks>
    private static void Finish(Bar bar)
    {
        bar.Interrupted = null;
        bar.Finished?.Invoke();
        Clear();
    }

    private static void Clear()
    {
        _bar?.Timer.Destroy();
        _bar = null;

        if (Game.Instance.GetLocalPlayer() is { } player)
        {
            foreach (var disturbance in _blowsAndSteps)
                player.UnsubscribeActorEvent(disturbance, OnDisturbed);
            player.UnsubscribeActorEvent(Actor.ActorEvent.DEAD, OnDisturbed);
        }
        foreach (var control in _controls)
            ClientEventMgr.Instance.UnsubscribeClientEvent(control, OnDisturbed);
        Show(null);
    }

    private static void OnDisturbed(CEventBaseArgs? args)
    {
        Interrupt(true);

        // Not everything that disturbs him also moves him: the skill that he clicked on may be cooling down.
        if (Game.Instance.GetLocalPlayer() is { } player && player.IsInInteraction())
            player.Stop();
    }

    private static void Show(Bar? bar) => ClientEventMgr.Fire(
        ClientEvent.CONTROL_COMMON_SLIDER, new CEventObjectArgs([bar != null, bar?.Progress ?? 0f, bar?.Text ?? "", bar?.Picture ?? ""]));

    private sealed class Bar
    {
        public required Timer Timer { get; init; }
        public required int Seconds { get; init; }
        public required string Text { get; init; }
        public required string Picture { get; init; }
        public required NpcPlayer? Npc { get; init; }
        public required Action? Finished { get; init; }
        public required Action? Interrupted { get; set; }

        /// <summary>From 0 to 1.</summary>
        public float Progress { get; set; }
    }
}
