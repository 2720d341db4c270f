using Hearth;

/// <summary>Prevents a pooled trail from drawing a line from its last position.</summary>
public class ClearTrail : Behaviour
{
    protected override void OnEnabled() => GetComponent<TrailRenderer>()?.Clear();
}
