using Hearth;
using zr;

/// <remarks>
/// The events of clips: beginning, end, and the frames at which effects start. Clips are shared by all models that use
/// them, so each event is added only once. The id of a hit event contains the key of the template that it is meant for.
/// </remarks>
public partial class AnimationController
{
    public delegate void AnimationCtrlCallBack(object? param);

    /// <summary>A callback at a certain moment of a clip.</summary>
    [ScriptVisible]
    public class CallBackInfo
    {
        public object? mParam;
        public AnimationCtrlCallBack? mCallBack;

        /// <summary>Seconds into the clip.</summary>
        public float mTime;
    }

    private const float FrameSeconds = 0.0333f;
    private const float EarliestHit = 0.001f;
    private const int HitsPerTemplate = 100;
    private const int MostTemplates = 999999;

    private static readonly Dictionary<string, int> _templateKeys = [];

    private readonly Dictionary<int, CallBackInfo> _hits = [];
    private bool _hasStageEvents;

    private IReadOnlyList<AnimationClip>? Clips => mAnimator?.States?.Clips;

    /// <summary>Makes every clip report its beginning and its end.</summary>
    public void RegisterStageEvent()
    {
        if (mAnimator == null)
        {
            GameDebug.LogWarning("[RegisterStageEvent]Animator is null");
            return;
        }
        if (_hasStageEvents)
            return;

        _hasStageEvents = true;
        if (Clips == null)
            GameDebug.LogWarning("[RegisterStageEvent]RuntimeAnimatorController is null");
        foreach (var clip in Clips ?? [])
        {
            if (!CheckExistEvent(clip, nameof(OnPlayBegin)))
                clip.AddEvent(new ClipEvent(0, nameof(OnPlayBegin), clip.Name));
            if (!CheckExistEvent(clip, nameof(OnPlayEnd)))
                clip.AddEvent(new ClipEvent(clip.Length, nameof(OnPlayEnd), clip.Name));
        }
    }

    public void RegisterAnimation(int key, SkillEffectPlayer effect_player)
    {
        var triggers = effect_player.TriggerSettings;
        for (var i = 0; i < triggers?.Length; i++)
        {
            if (triggers[i].Animation is not { } clip)
            {
                GameDebug.LogError(effect_player.SceneObject.Name + "'s animationclip is null");
                continue;
            }

            var hit = new CallBackInfo
            {
                mTime = triggers[i].StartFrame * FrameSeconds,
                mCallBack = effect_player.OnFrameHit,
                mParam = triggers[i],
            };
            RegisterEvent(key * HitsPerTemplate + i, clip.Name, hit);
        }
    }

    public void RegisterEvent(int id, string ani, CallBackInfo call_Info)
    {
        if (!_hits.TryAdd(id, call_Info))
            GameDebug.LogError("[RegisterEvent]Has same id");
        if (Clips == null)
            GameDebug.LogError("[RegisterEvent]m_AnimationClips is null");

        foreach (var clip in Clips ?? [])
        {
            if (clip.Name != ani)
                continue;
            if (clip.Events.Any(known => known.Method == nameof(OnHit) && known.Argument as int? == id))
                return;

            clip.AddEvent(new ClipEvent(call_Info.mTime == 0 ? EarliestHit : call_Info.mTime, nameof(OnHit), id));
        }
    }

    public CallBackInfo? GetCallBackInfos(int id) => _hits.GetValueOrDefault(id);

    public bool CheckExistEvent(AnimationClip clip, string event_name) => clip.Events.Any(known => known.Method == event_name);

    public void ClearEvents() => _hits.Clear();

    public void OnHit(int id)
    {
        if (_hits.TryGetValue(id, out var hit))
            hit.mCallBack?.Invoke(hit.mParam);
    }

    public void OnPlayBegin(string clip)
    {
        if (_current.Length == 0)
            _current = clip;
        Callbacks.CallOnce(ref mPlayBeginAction);
    }

    public void OnPlayEnd(string clip)
    {
        if (clip != _current || IsLoop(clip))
            return;

        // The next pass of a clip that loops by itself may begin only in the next frame.
        if (mAnimator?.CurrentClip is not { Loop: true })
            _current = "";
        Callbacks.CallOnce(ref mPlayEndAction);
    }

    /// <summary>Adds the hit events of a model from a pool.</summary>
    /// <param name="template">Names the model's template; see <see cref="PoolSceneObject.key"/>.</param>
    internal void RegisterHitEvents(string template)
    {
        if (!_templateKeys.TryGetValue(template, out var key))
            _templateKeys[template] = key = _templateKeys.Count % MostTemplates + 1;
        RegisterStageEvent();
        if (mSkillEffectPlayer != null)
            RegisterAnimation(key, mSkillEffectPlayer);
        else
            GameDebug.LogWarning("[AnimationController]SkillEffectPlayer is null");
    }
}
