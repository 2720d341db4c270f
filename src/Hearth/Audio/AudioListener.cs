namespace Hearth;

/// <summary>Makes sounds audible: without an enabled and active listener, all is silent.</summary>
public sealed class AudioListener : Component
{
    protected internal override void OnEnabled() => Application.Audio.Add(this);

    protected internal override void OnDisabled() => Application.Audio.Remove(this);
}
