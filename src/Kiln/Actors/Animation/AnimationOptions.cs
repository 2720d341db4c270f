using Hearth;

/// <summary>The name of a clip, and the speed that goes with it.</summary>
[ScriptVisible]
public class AnimationOptions
{
    public string Name = "";
    public float Speed = 1;

    /// <summary>Units per second that match the clip at its normal speed.</summary>
    public float OriSpeed;

    /// <summary>Takes over the values of the source.</summary>
    public void Clone(AnimationOptions src) => (Name, Speed, OriSpeed) = (src.Name, src.Speed, src.OriSpeed);
}
