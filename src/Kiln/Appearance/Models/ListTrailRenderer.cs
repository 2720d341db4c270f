/*
 * Collects trails and particle systems once, on creation, then resets them on each enable and
 * whenever ResetPos is called, as SuitEffects.Hang does after moving an effect.
 */
using Hearth;

/// <summary>Restarts the trails and particles that its object contained when this component was created.</summary>
[ScriptVisible]
public class ListTrailRenderer : Behaviour
{
    private TrailRenderer[] _trails = [];
    private ParticleSystemEx[] _particles = [];

    public void ResetPos()
    {
        foreach (var trail in _trails)
        {
            // The arrays are never refreshed, so they can still hold components destroyed since
            // creation.
            if (trail.IsAlive())
                trail.Clear();
        }
        foreach (var particles in _particles)
        {
            if (!particles.IsAlive())
                continue;
            particles.stop();
            particles.play();
        }
    }

    protected override void OnCreated()
    {
        // Includes inactive children, because one activated later would otherwise be missed.
        _trails = GetComponentsInChildren<TrailRenderer>(includeInactive: true);
        _particles = GetComponentsInChildren<ParticleSystemEx>(includeInactive: true);
    }

    protected override void OnEnabled() => ResetPos();
}
