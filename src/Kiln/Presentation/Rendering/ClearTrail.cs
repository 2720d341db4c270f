using Hearth;

/// <summary>Keeps a pooled trail from drawing a line from where it was last used.</summary>
public class ClearTrail : Behaviour
{
    protected override void OnEnabled() => GetComponent<TrailRenderer>()?.Clear();
}
