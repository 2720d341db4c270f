/// <summary>Destroys an effect after its last particle has disappeared.</summary>
public class ParticleAutoDestruction : ParticleEndWatcher
{
    public Action? DestroyCallback;

    protected override void OnAllStopped()
    {
        Destroy(SceneObject);
        DestroyCallback?.Invoke();
    }
}
