namespace Hearth;

/// <summary>Without one that is enabled and active, nothing is heard.</summary>
public sealed class AudioListener : Component
{
    protected internal override void OnEnabled() => Application.Audio.Add(this);

    protected internal override void OnDisabled() => Application.Audio.Remove(this);
}
