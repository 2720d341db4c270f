namespace Hearth;

/// <summary>Plays, stops and pauses the effect, and emits its particles over time.</summary>
public sealed partial class ParticleSystem : IAnimated
{
    private State _state;
    private float _time;
    private float _owed;

    private enum State
    {
        /// <summary>Emits no new particles; existing ones fly on.</summary>
        Stopped,
        Playing,
        Paused,
    }

    /// <summary>Whether the effect plays, and is neither paused nor past its end.</summary>
    public bool IsPlaying => _state == State.Playing;

    /// <summary>Whether no particle is left and none will be emitted.</summary>
    public bool IsStopped => _count == 0 && _state == State.Stopped;

    public int ParticleCount => _count;

    /// <summary>Restarts after a stop or the end, and continues after a pause.</summary>
    public void Play()
    {
        if (_state == State.Stopped)
            Restart();
        _state = State.Playing;
    }

    /// <summary>Ends the emission; existing particles fly on.</summary>
    public void Stop() => _state = State.Stopped;

    public void Pause()
    {
        if (_state == State.Playing)
            _state = State.Paused;
    }

    /// <summary>Removes all particles at once.</summary>
    public void Clear() => _count = 0;

    bool IAnimated.IsListed { get; set; }

    internal override void OnActivated()
    {
        Clear();
        _state = State.Stopped;
        if (PlayOnActivation)
            Play();
    }

    internal override void OnDeactivated()
    {
        Clear();
        _state = State.Stopped;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Application.Animations.Add(this);
    }

    void IAnimated.Advance(float seconds)
    {
        if (seconds <= 0 || _state == State.Paused)
            return;
        Fly(seconds);
        if (_state != State.Playing)
            return;
        var before = _time;
        _time += seconds;
        Emit(before - StartDelay, _time - StartDelay);
        if (!Loop && _time - StartDelay >= Duration)
            _state = State.Stopped;
    }

    private void Restart()
    {
        _time = 0;
        _owed = 0;
    }

    /// <summary>Creates the particles due between two times of emission; times below 0 are the start delay.</summary>
    private void Emit(float from, float to)
    {
        if (!Emitting || to <= 0)
            return;
        var cycle = Math.Max(Duration, 0.01f);
        if (!Loop)
            to = Math.Min(to, cycle);
        from = Math.Max(from, 0);
        if (Burst > 0)
            Make(Burst * BurstsBetween(from, to, cycle));
        _owed += Math.Max(to - from, 0) * Rate;
        var due = (int)_owed;
        _owed -= due;
        Make(due);
    }

    /// <summary>Number of cycles that begin in the span; the first begins with the first step above 0.</summary>
    private int BurstsBetween(float from, float to, float cycle)
    {
        var first = from <= 0 ? 1 : 0;
        return Loop ? first + (int)(to / cycle) - (int)(from / cycle) : first;
    }
}
