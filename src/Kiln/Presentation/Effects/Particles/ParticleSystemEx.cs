/*
 * Combines the caller's wish, given through play and stop, with a visibility check that OnUpdate
 * makes at intervals. _stoppedForGood suspends that check until play is called or the component is
 * set up again, while _culled only records that the last check found the object outside the
 * picture. Setup runs in the first update and again after before_recycle.
 */
using Hearth;
using zr;

/// <summary>Plays and stops the particle system beside it. Off screen, a looping system is suspended and any other ends.</summary>
public class ParticleSystemEx : Behaviour, IReused
{
    private const float CheckSeconds = 0.5f;

    /// <summary>How far outside the picture an effect still plays, as a share of the picture's size.</summary>
    private const float Margin = 0.1f;

    [Stored] public bool EnableCameraCulling = true;

    private ParticleSystem? _system;
    private bool _isSetUp;
    private bool _stoppedForGood;
    private bool _culled;
    /// <summary>
    /// What this component last ordered or assumed, not the system's own state; it keeps Stop from
    /// being repeated.
    /// </summary>
    private bool _playing = true;
    private float _startTime;
    private float _lastCheck = -1;

    private ParticleSystem? Particles => _system ??= GetComponent<ParticleSystem>();

    private bool Loops => Particles is { Loop: true };

    public void play()
    {
        _stoppedForGood = false;
        // A suspended looping system is started by the visibility check once it is back in the
        // picture.
        if (_culled)
            return;
        Play();
        _startTime = Application.Clock.Time;
    }

    public void stop()
    {
        _stoppedForGood = true;
        Stop();
    }

    public void pause()
    {
        // With culling, leaving the picture and returning would start a paused looping system
        // again, so the call is refused.
        if (EnableCameraCulling)
            GameDebug.LogError("pause effect cann`t use camera culling!");
        else
            Particles?.Pause();
    }

    /// <summary>The system is set up again in the next frame.</summary>
    public void before_recycle() => _isSetUp = false;

    protected override void OnUpdate()
    {
        if (Particles is not { } particles)
            return;
        if (!_isSetUp)
            SetUp(particles);
        var now = Application.Clock.Time;
        if (!EnableCameraCulling || now - _lastCheck < CheckSeconds)
            return;
        _lastCheck = now;
        if (!_stoppedForGood)
            CheckVisibility(particles);
    }

    private void SetUp(ParticleSystem particles)
    {
        _isSetUp = true;
        _culled = false;
        _playing = particles.PlayOnActivation;
        _stoppedForGood = !_playing;
        _startTime = Application.Clock.Time;
        // Lets the first visibility check run in the same update instead of half a second later.
        _lastCheck = -1;
    }

    private void CheckVisibility(ParticleSystem particles)
    {
        // A system that has run its duration is marked as ended, or the branch below would play it
        // again.
        if (!Loops && particles.Duration < Application.Clock.Time - _startTime)
        {
            (_playing, _stoppedForGood) = (false, true);
            return;
        }

        _culled = IsOutOfPicture();
        if (_culled)
        {
            _stoppedForGood = !Loops;
            Stop();
        }
        else if (!_playing)
        {
            Play();
        }
    }

    /// <summary>
    /// The picture spans 0 to 1 on both axes, so X = 1.05 still counts as inside and 1.1 as
    /// outside. Without a main camera nothing is culled.
    /// </summary>
    private bool IsOutOfPicture() =>
        Camera.Main?.WorldToViewport(Transform.Position) is { X: <= -Margin or >= 1 + Margin } or { Y: <= -Margin or >= 1 + Margin };

    private void Play()
    {
        _playing = true;
        Particles?.Play();
    }

    private void Stop()
    {
        if (!_playing)
            return;
        _playing = false;
        Particles?.Stop();
    }
}
