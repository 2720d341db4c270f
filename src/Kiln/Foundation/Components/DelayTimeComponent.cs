using Hearth;

/// <summary>Waits some seconds of game time, then runs its end action and its callbacks once.</summary>
public class DelayTimeComponent : Behaviour
{
    public delegate void EndCallBack(object? args);

    /// <summary>A callback and the argument that it is called with.</summary>
    public class EndCallBackInfo(EndCallBack call_back, object? args)
    {
        public EndCallBack m_CallBack = call_back;
        public object? m_Args = args;
    }

    private readonly List<EndCallBackInfo> _endCallBacks = [];
    private float _time;
    private bool _counting;

    [Stored] public float DelayTime = 0.5f;

    /// <summary>Starts or restarts the countdown; the callbacks are kept.</summary>
    public void Start()
    {
        _time = 0;
        _counting = true;
    }

    public void AddEndCallBack(EndCallBackInfo kInfo) => _endCallBacks.Add(kInfo);

    /// <summary>Replaces all callbacks.</summary>
    public void SetEndCallBack(EndCallBackInfo kInfo)
    {
        _endCallBacks.Clear();
        _endCallBacks.Add(kInfo);
    }

    /// <summary>Stops the countdown without its end action, and removes the callbacks.</summary>
    public void Reset()
    {
        _counting = false;
        _time = 0;
        _endCallBacks.Clear();
    }

    /// <summary>Ends a running countdown early, with its end action and its callbacks.</summary>
    public virtual void OnStop()
    {
        if (!_counting)
            return;

        _counting = false;
        OnTimeEnd();
        for (var i = 0; i < _endCallBacks.Count; i++)
            _endCallBacks[i].m_CallBack(_endCallBacks[i].m_Args);
    }

    protected virtual void OnTimeEnd()
    {
    }

    protected override void OnStart() => Start();

    protected override void OnUpdate()
    {
        if (!_counting)
            return;

        _time += Application.Clock.Delta;
        if (_time >= DelayTime)
            OnStop();
    }
}
