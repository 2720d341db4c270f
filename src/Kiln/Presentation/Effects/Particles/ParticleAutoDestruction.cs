/// <summary>Destroys an effect when its last particle is gone.</summary>
public class ParticleAutoDestruction : ParticleEndWatcher
{
    public Action? DestroyCallback;

    protected override void OnAllStopped()
    {
        Destroy(SceneObject);
        DestroyCallback?.Invoke();
    }
}
