using Hearth;

/// <summary>Switches an effect off when its last particle is gone.</summary>
[ScriptVisible]
public class ParticleAutoHide : ParticleEndWatcher
{
    public Action? onStopped;

    protected override void OnAllStopped()
    {
        SceneObject.SetActive(false);
        onStopped?.Invoke();
    }

    /// <summary>An effect that was hidden with its window does not play again when the window comes back.</summary>
    protected override void OnDisabled() => SceneObject.SetActive(false);
}
