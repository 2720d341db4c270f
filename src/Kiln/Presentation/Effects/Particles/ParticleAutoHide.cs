using Hearth;

/// <summary>Deactivates an effect after its last particle has disappeared.</summary>
[ScriptVisible]
public class ParticleAutoHide : ParticleEndWatcher
{
    public Action? onStopped;

    protected override void OnAllStopped()
    {
        SceneObject.SetActive(false);
        onStopped?.Invoke();
    }

    /// <summary>An effect hidden with its window does not play again when the window returns.</summary>
    protected override void OnDisabled() => SceneObject.SetActive(false);
}
