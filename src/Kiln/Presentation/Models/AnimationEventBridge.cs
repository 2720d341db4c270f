using Hearth;

/// <summary>Forwards the event at the end of a clip to its subscriber.</summary>
[ScriptVisible]
public class AnimationEventBridge : Behaviour
{
    public Action<string>? onPlayAnimationEnd;

    /// <summary>Called by the clip's event.</summary>
    public void PlayAnimationEnd(string text) => onPlayAnimationEnd?.Invoke(text);

    protected override void OnDestroyed() => onPlayAnimationEnd = null;
}
