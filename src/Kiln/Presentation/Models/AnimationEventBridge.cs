using Hearth;

/// <summary>Hands the event at the end of a clip on to whoever waits for it.</summary>
[ScriptVisible]
public class AnimationEventBridge : Behaviour
{
    public Action<string>? onPlayAnimationEnd;

    /// <summary>Called by the clip's event.</summary>
    public void PlayAnimationEnd(string text) => onPlayAnimationEnd?.Invoke(text);

    protected override void OnDestroyed() => onPlayAnimationEnd = null;
}
