using Hearth;

/// <summary>Base of components that act when all particles on and below their object have disappeared.</summary>
public abstract class ParticleEndWatcher : Behaviour
{
    private ParticleSystem[] _systems = [];

    protected abstract void OnAllStopped();

    protected override void OnStart() => _systems = GetComponentsInChildren<ParticleSystem>();

    protected override void OnUpdate()
    {
        if (Array.TrueForAll(_systems, static system => system.IsStopped))
            OnAllStopped();
    }
}
