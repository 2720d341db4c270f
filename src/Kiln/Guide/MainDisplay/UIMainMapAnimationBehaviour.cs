using System.Collections;
using Hearth;

namespace zr.ui.wui;

/// <summary>
/// Plays the clips of the main display's moving parts, its anchors. Requests for a part in motion speed it up and wait their turn.
/// </summary>
[ScriptVisible]
public class UIMainMapAnimationBehaviour : IUIBehaviour
{
    private const float HurrySpeed = 10;

    /// <summary>One moving part.</summary>
    private sealed class Anchor(ClipAnimation animation)
    {
        private byte _lastTicket;

        public ClipAnimation Animation { get; } = animation;

        /// <summary>The state that the part is moving to; null once it has arrived.</summary>
        public uint? PlayingState { get; set; }

        /// <summary>Tickets of the waiting requests, oldest first.</summary>
        public List<byte> Queue { get; } = [];

        /// <summary>Asks the animation, too: a part switched off in mid-move never reports its end.</summary>
        public bool IsBusy => PlayingState is not null && Animation.IsPlaying;

        public byte TakeTicket()
        {
            _lastTicket = (byte)((_lastTicket + 1) % byte.MaxValue);
            Queue.Add(_lastTicket);
            return _lastTicket;
        }
    }

    private readonly Dictionary<string, Anchor> _anchors = [];

    public override void InitBehaviour()
    {
        foreach (var name in DBMainmapAnimation.Instance?.AnimationInfos.Keys.ToArray() ?? [])
        {
            if (Window?.FindChild<ClipAnimation>(name) is not { } animation)
                continue;
            var anchor = _anchors[name] = new Anchor(animation);
            animation.PlayOnActivation = false;
            // Ignores the event's own text: if anchors share a clip, it names only the one that started the clip last.
            animation.SceneObject.AddComponent<AnimationEventBridge>().onPlayAnimationEnd =
                _ => OnPlayAnimationEnd($"{name}~{anchor.PlayingState}");
        }
        base.InitBehaviour();
    }

    public override void EnableBehaviour(bool isEnable)
    {
    }

    public override void DestroyBehaviour()
    {
        foreach (var clip in _anchors.Values.SelectMany(anchor => anchor.Animation.Clips))
            clip?.Events = [];
        _anchors.Clear();
        base.DestroyBehaviour();
    }

    public void PlayAnimation(string anchor, uint state)
    {
        var part = _anchors.GetValueOrDefault(anchor);
        // A part at rest belongs to the oldest request that waits.
        if (part is not { IsBusy: false, Queue.Count: > 0 } && PlayAnimationImpl(anchor, state))
            return;
        MainGame.HeartBehavior?.StartRoutine(PlayAnimationEx(anchor, state, part?.TakeTicket() ?? 0));
    }

    /// <returns>True if the clip has started.</returns>
    public bool PlayAnimationImpl(string anchor, uint state)
    {
        if (Find(anchor, state) is not { } part)
            return false;
        if (!part.IsBusy)
            return Play(anchor, part, state);
        part.Animation.SetSpeed(ClipOf(anchor, part.PlayingState!.Value), HurrySpeed);
        return false;
    }

    /// <summary>Plays a clip as soon as the part is at rest and the ticket is the oldest.</summary>
    public IEnumerator PlayAnimationEx(string anchor, uint state, byte ticket)
    {
        var queue = _anchors.GetValueOrDefault(anchor)?.Queue;
        var part = Find(anchor, state);
        while (part is not null && isInit && (part.IsBusy || queue is [var first, ..] && first != ticket))
            yield return null;
        queue?.Remove(ticket);
        if (part is not null && isInit)
            Play(anchor, part, state);
    }

    /// <param name="text">Anchor and state, with "~" between them.</param>
    public void OnPlayAnimationEnd(string text)
    {
        if (text.Split('~') is not [var anchor, var state, ..])
            return;
        _anchors.GetValueOrDefault(anchor)?.PlayingState = null;
        ClientEventMgr.Fire(ClientEvent.CE_MAINMAP_ANIMATION_PLAY_END, new CEventEventParamArgs([anchor, DBTextResource.ParseI(state)]));
    }

    /// <summary>Folds or unfolds the system buttons of a part.</summary>
    public void SendAnimationEvent(string anchor, bool isShow) =>
        _anchors.GetValueOrDefault(anchor)?.Animation.SceneObject.SendMessage(nameof(PlaySysBtn.PlaySysBtnAnimation), isShow);

    private static string ClipOf(string anchor, uint state) => DBMainmapAnimation.Instance?.GetAnimationName(anchor, state) ?? "";

    private Anchor? Find(string anchor, uint state)
    {
        if (ClipOf(anchor, state).Length == 0)
            GameDebug.LogError("[PlayAnimationEx]mainmap animation is invalid,part:" + anchor);
        else if (_anchors.TryGetValue(anchor, out var part))
            return part;
        else
            GameDebug.LogError("[PlayAnimationEx]mainmap animation has not animationi_event,part:" + anchor);
        return null;
    }

    private bool Play(string anchor, Anchor part, uint state)
    {
        var name = ClipOf(anchor, state);
        part.Animation.SetShown(true);
        part.PlayingState = state;
        if (part.Animation.Clips.FirstOrDefault(clip => clip?.Name == name) is not { } clip)
        {
            GameDebug.LogError($"part: {anchor}, target_state: {state} , animation: {name} is invalid.");
            OnPlayAnimationEnd($"{anchor}~{state}");
            return false;
        }
        clip.Events = [new ClipEvent(clip.Length, nameof(AnimationEventBridge.PlayAnimationEnd), $"{anchor}~{state}")];
        part.Animation.SetSpeed(name, 1);
        part.Animation.Play(name);
        return true;
    }
}
