namespace Hearth;

/// <summary>The current state, its time, and the events that it passes.</summary>
public sealed partial class Animator
{
    private readonly List<ClipEvent> _due = [];
    private readonly Dictionary<int, float> _parameters = [];
    private AnimatorState? _current;
    private Playhead _playhead;
    private int _plays;
    private float _fadeLength;
    private float _fadeTime;

    /// <summary>The parameter that the current state follows, or 1.</summary>
    private float _stateSpeed = 1;

    /// <summary>0 while nothing plays.</summary>
    public int CurrentState => _current?.Hash ?? 0;

    public AnimationClip? CurrentClip => _current?.Clip;

    /// <summary>1 = the whole state; one that does not loop has ended then.</summary>
    public float NormalizedTime => _playhead.NormalizedTime;

    /// <summary>Parameters by name.</summary>
    public IEnumerable<string> Parameters => _states?.Parameters.Keys ?? [];

    public void Play(string state, int layer = -1, float normalizedTime = 0) => Play(Hash(state), layer, normalizedTime);

    /// <summary>The state is the current one from this call on; an unknown one changes nothing.</summary>
    public void Play(int state, int layer = -1, float normalizedTime = 0)
    {
        if (Enter(state, layer, normalizedTime))
            _fadeLength = 0;
    }

    public void CrossFade(string state, float seconds, int layer = -1) => CrossFade(Hash(state), seconds, layer);

    /// <summary>The same, but the old pose turns into the new state's within seconds of the animator's time.</summary>
    public void CrossFade(int state, float seconds, int layer = -1)
    {
        PoseIfOld();
        if (!Enter(state, layer, 0))
            return;
        KeepPose();
        _fadeLength = seconds;
        _fadeTime = 0;
    }

    /// <summary>Moves on at once and shows the pose; 0 only shows it.</summary>
    public void Advance(float seconds)
    {
        Move(seconds);
        PoseIfOld();
        RaiseEvents();
    }

    public float GetFloat(int parameter) => _parameters.GetValueOrDefault(parameter);

    /// <summary>One that the states do not have is left out.</summary>
    public void SetFloat(int parameter, float value)
    {
        if (_parameters.ContainsKey(parameter))
            _parameters[parameter] = value;
        ReadStateSpeed();
    }

    /// <summary>Neutral pose, default state, time 0; bones are looked up again.</summary>
    public void Rebind()
    {
        ForgetBones();
        Restart();
    }

    void IAnimated.Advance(float seconds)
    {
        Move(seconds);
        // Values switch objects and components, which counts unseen, too.
        if (Culling == AnimatorCulling.Always || IsSeen || _current is { Clip.Values.Length: > 0 })
            PoseIfOld();
        RaiseEvents();
    }

    private void Restart()
    {
        _current = null;
        _playhead.Stop();
        _fadeLength = 0;
        _parameters.Clear();
        foreach (var (name, value) in _states?.Parameters ?? new Dictionary<string, float>())
            _parameters[Hash(name)] = value;
        if (_states?.Default is { } start)
            Play(start.Hash);
    }

    private bool Enter(int hash, int layer, float normalizedTime)
    {
        if (layer is not (0 or -1) || _states?.Find(hash) is not { } state)
            return false;
        _plays++;
        _due.Clear();
        _current = state;
        ReadStateSpeed();
        _playhead.Start(state.Clip, normalizedTime);
        _poseIsOld = true;
        return true;
    }

    private void ReadStateSpeed() =>
        _stateSpeed = _current is { SpeedParameter.Length: > 0 } ? Math.Max(_parameters.GetValueOrDefault(_current.SpeedHash, 1), 0) : 1;

    private void Move(float seconds)
    {
        if (_current is null)
            return;
        var step = seconds * Math.Max(Speed, 0);
        _fadeTime += step;
        _playhead.Advance(step * _stateSpeed, _due);
        _poseIsOld = true;
    }

    /// <summary>A handler that plays another state ends the old state's events.</summary>
    private void RaiseEvents()
    {
        if (_due.Count == 0)
            return;
        using var due = new Snapshot<ClipEvent>();
        due.Items.AddRange(_due);
        _due.Clear();
        var plays = _plays;
        foreach (var next in due.Items)
        {
            SceneObject.SendMessage(next.Method, next.Argument, next.ReceiverRequired);
            if (plays != _plays)
                return;
        }
    }
}
