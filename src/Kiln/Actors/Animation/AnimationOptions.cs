using Hearth;

/// <summary>A clip by name, with the speed that goes with it.</summary>
[ScriptVisible]
public class AnimationOptions
{
    public string Name = "";
    public float Speed = 1;

    /// <summary>Units a second that the clip fits when it is played as it is.</summary>
    public float OriSpeed;

    /// <summary>Takes over the values of another.</summary>
    public void Clone(AnimationOptions src) => (Name, Speed, OriSpeed) = (src.Name, src.Speed, src.OriSpeed);
}
