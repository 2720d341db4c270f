namespace Hearth;

/// <summary>The current state, its time, and the events it passes.</summary>
public sealed partial class Animator
{
    private readonly List<ClipEvent> _due = [];
    private readonly Dictionary<int, float> _parameters = [];
    private AnimatorState? _current;
    private Playhead _playhead;
    private int _plays;
    private float _fadeLength;
    private float _fadeTime;

    /// <summary>Value of the current state's speed parameter; 1 without one.</summary>
    private float _stateSpeed = 1;

    /// <summary>0 while nothing plays.</summary>
    public int CurrentState => _current?.Hash ?? 0;

    public AnimationClip? CurrentClip => _current?.Clip;

    /// <summary>Time in clip lengths: 1 at the clip's end, and more if it loops.</summary>
    public float NormalizedTime => _playhead.NormalizedTime;

    public IEnumerable<string> Parameters => _states?.Parameters.Keys ?? [];

    public void Play(string state, int layer = -1, float normalizedTime = 0) => Play(Hash(state), layer, normalizedTime);

    /// <summary>Makes the state current at once; an unknown one changes nothing.</summary>
    public void Play(int state, int layer = -1, float normalizedTime = 0)
    {
        if (Enter(state, layer, normalizedTime))
            _fadeLength = 0;
    }

    public void CrossFade(string state, float seconds, int layer = -1) => CrossFade(Hash(state), seconds, layer);

    /// <summary>Makes the state current, and blends from the old pose over these seconds of the animator's time.</summary>
    public void CrossFade(int state, float seconds, int layer = -1)
    {
        if (!HasState(layer, state))
            return;
        PoseIfOld();
        KeepPose();
        Enter(state, layer, 0);
        _fadeLength = seconds;
        _fadeTime = 0;
    }

    /// <summary>Advances at once and applies the pose; 0 only applies it.</summary>
    public void Advance(float seconds)
    {
        Move(seconds);
        PoseIfOld();
        RaiseEvents();
    }

    public float GetFloat(int parameter) => _parameters.GetValueOrDefault(parameter);

    /// <summary>Ignores unknown parameters.</summary>
    public void SetFloat(int parameter, float value)
    {
        if (_parameters.ContainsKey(parameter))
            _parameters[parameter] = value;
        ReadStateSpeed();
    }

    /// <summary>Returns to the neutral pose and the start of the default state, and looks up the bones again.</summary>
    public void Rebind()
    {
        ForgetBones();
        Restart();
    }

    void IAnimated.Advance(float seconds)
    {
        Move(seconds);
        // The clip's values may switch objects and components, which must also happen off screen.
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

    /// <summary>If a handler plays another state, the old state's remaining events are dropped.</summary>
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
            if (EventReceiver is { IsCreated: true } receiver && receiver.Class.MethodNamed(next.Method) is { } method)
                method.Run(receiver, next.Argument);
            else
                SceneObject.SendMessage(next.Method, next.Argument, next.ReceiverRequired);
            if (plays != _plays)
                return;
        }
    }
}
