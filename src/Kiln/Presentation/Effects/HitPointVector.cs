/*
 * Plays hits one after another as flashes, by writing a point's position and a fading strength to
 * the renderer's shader properties. AddHitEffect queues an index into HitPoints and wakes the
 * component; OnUpdate steps the queue, lowers the strength and disables the component once nothing
 * is left. A request stays at the head of the queue during its flash. Hits are ignored until
 * OnStart has filled the name table.
 */
using System.Numerics;
using Hearth;

/// <summary>Makes the renderer beside it flash around the point of a hit.</summary>
public class HitPointVector : Behaviour
{
    private const string DefaultPoint = "root_node";

    /// <summary>Hits within this many seconds flash only once.</summary>
    private const float ShortestGap = 0.1f;

    private static readonly int _hitPosition = ShaderProperty.Id("_HitPosition");
    private static readonly int _rimOffset = ShaderProperty.Id("_RimOffset");

    [Stored] public Transform?[] HitPoints = [];

    /// <summary>Share of a flash that fades per second.</summary>
    [Stored] public float speed = 3;

    private readonly Dictionary<string, int> _pointByName = [];
    private readonly Queue<int> _requests = [];
    private Renderer? _renderer;
    /// <summary>
    /// Tells a component that disabled itself for lack of work, which a hit may wake, from one
    /// disabled otherwise, which ignores hits.
    /// </summary>
    private bool _sleeps;
    private bool _flashing;
    private float _strength;
    private float _endTime;
    private float _lastAddTime;

    /// <summary>An unknown name selects the first point.</summary>
    public void AddHitEffect(string? pointName)
    {
        var now = Application.Clock.Time;
        if (_pointByName.Count == 0 || !(Enabled || _sleeps) || now - _lastAddTime <= ShortestGap)
            return;
        _lastAddTime = now;
        if (_sleeps)
            (Enabled, _sleeps) = (true, false);
        var name = string.IsNullOrEmpty(pointName) ? DefaultPoint : pointName;
        _requests.Enqueue(_pointByName.Count == 1 ? 0 : _pointByName.GetValueOrDefault(name));
        ShowHitEffect();
    }

    /// <summary>Starts the flash of the first waiting hit, unless one is running.</summary>
    public void ShowHitEffect()
    {
        if (_renderer is null || _endTime >= Application.Clock.Time || !_requests.TryPeek(out var index))
            return;
        // Without a live point the flash still runs, at the position written last.
        if (HitPoints[index] is { } point && point.IsAlive())
            _renderer.Properties.SetVector(_hitPosition, new Vector4(point.Position, 0));
        (_flashing, _strength) = (true, 1);
    }

    public void Recover()
    {
        (_flashing, _strength, _endTime, _lastAddTime) = (false, 0, 0, 0);
        _requests.Clear();
        _renderer?.Properties.SetFloat(_rimOffset, 0);
    }

    protected override void OnStart()
    {
        // The lower limit keeps 1 / speed finite: a flash holds the queue for about 100 seconds at
        // most.
        speed = Math.Max(speed, 0.01f);
        _renderer = GetComponent<Renderer>();
        for (var i = 0; i < HitPoints.Length; i++)
        {
            // Of points that share a name, the first keeps it.
            if (HitPoints[i] is { } point)
                _pointByName.TryAdd(point.Name, i);
        }
    }

    protected override void OnUpdate()
    {
        // A crowd has thousands of these components, so each sleeps until the next hit.
        if (_renderer is null || _requests.Count == 0 && !_flashing)
        {
            (Enabled, _sleeps) = (false, true);
            return;
        }

        StepRequests(Application.Clock.Time);
        if (!_flashing)
            return;
        // Tested before the strength is lowered, so the last write of a fading flash is exactly 0.
        // At speed 3 the fade from 1 takes a third of a second.
        _flashing = _strength > 0;
        _renderer.Properties.SetFloat(_rimOffset, Math.Max(_strength, 0));
        _strength -= Application.Clock.Delta * speed;
    }

    protected override void OnDisabled() => Recover();

    private void StepRequests(float now)
    {
        if (_endTime <= 0 && _requests.Count > 0)
        {
            ShowHitEffect();
            _endTime = now + 1 / speed;
        }
        else if (_endTime > 0 && _endTime < now)
        {
            // The next request can start once this is 0, at the latest in the following update.
            _endTime = 0;
            _requests.TryDequeue(out _);
        }
    }
}
