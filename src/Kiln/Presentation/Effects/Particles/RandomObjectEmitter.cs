/*
 * Runs a small pool from OnUpdate. After Play, each frame ages the copies and lists the ended ones
 * as free; once the interval has passed, it shows one, cloning the template only if none is free.
 * _all holds every copy made and _free the hidden ones among them, so the difference of their
 * counts is the number visible. Stop, called from outside or when the run time is over, hides all
 * copies but keeps them for the next Play.
 */
using System.Numerics;
using Hearth;

/// <summary>Shows copies of an object at random places for a while, and reuses those that have ended.</summary>
[ScriptVisible]
public class RandomObjectEmitter : Behaviour
{
    /// <summary>One copy and its age.</summary>
    public class EmitInfo(SceneObject copy, float lifeTime)
    {
        private float _age;
        private bool _finished;

        public bool IsFinish() => _finished;

        public void Recycle()
        {
            (_finished, _age) = (true, 0);
            copy.SetActive(false);
        }

        internal void Show(Vector3 place)
        {
            (_finished, _age) = (false, 0);
            copy.Transform.LocalPosition = place;
            copy.SetActive(true);
        }

        internal void Step(float seconds)
        {
            if (!_finished && (_age += seconds) > lifeTime)
                Recycle();
        }
    }

    [Stored] public SceneObject? Template;

    /// <summary>Seconds for which the emitter runs.</summary>
    [Stored] public float LifeTime = 120;

    /// <summary>Seconds for which each copy is visible.</summary>
    [Stored] public float EmiterLifeTime = 1;

    /// <summary>Seconds between two copies.</summary>
    [Stored] public float DeltaTime = 0.5f;

    [Stored] public int MaxEmitCount = 2;
    [Stored] public Vector2 MinPos;
    [Stored] public Vector2 MaxPos = Vector2.One;

    private readonly List<EmitInfo> _all = [];
    private readonly List<EmitInfo> _free = [];
    private bool _playing;
    private float _startTime;
    private float _nextTime;

    /// <summary>
    /// A next time of 0 lets the first copy appear in the next update, without waiting for
    /// DeltaTime.
    /// </summary>
    public void Play() => (_playing, _startTime, _nextTime) = (true, Application.Clock.Time, 0);

    public void Stop()
    {
        (_playing, _nextTime) = (false, 0);
        foreach (var copy in _all)
            copy.Recycle();
        CollectFinished();
    }

    protected override void OnCreated() => Template?.SetActive(false);

    protected override void OnUpdate()
    {
        if (!_playing)
            return;
        var now = Application.Clock.Time;
        if (now > _startTime + LifeTime)
        {
            Stop();
            return;
        }

        foreach (var copy in _all)
            copy.Step(Application.Clock.Delta);
        CollectFinished();
        if (now < _nextTime)
            return;
        // Moves on even if the limit is reached or no copy can be made, so a missed turn is not
        // retried before another DeltaTime.
        _nextTime = now + DeltaTime;
        if (_all.Count - _free.Count < MaxEmitCount)
            (TakeFree() ?? MakeCopy())?.Show(RandomPlace());
    }

    private void CollectFinished()
    {
        foreach (var copy in _all)
        {
            // Copies stay finished while they wait in _free, so without the Contains check they
            // would be added again each frame.
            if (copy.IsFinish() && !_free.Contains(copy))
                _free.Add(copy);
        }
    }

    private EmitInfo? TakeFree()
    {
        if (_free is not [var first, ..])
            return null;
        _free.RemoveAt(0);
        return first;
    }

    private EmitInfo? MakeCopy()
    {
        if (!Template.IsAlive())
            return null;
        var copy = Clone(Template, Template.Transform.Parent);
        copy.Transform.LocalScale = Template.Transform.LocalScale;
        // The copy keeps the lifetime read here; a later change of EmiterLifeTime reaches only
        // copies made after it.
        _all.Add(new EmitInfo(copy, EmiterLifeTime));
        return _all[^1];
    }

    private Vector3 RandomPlace() => new(Application.Random.Range(MinPos.X, MaxPos.X), Application.Random.Range(MinPos.Y, MaxPos.Y), 0);
}
