namespace zr;

/// <summary>Limits how many players are shown at once.</summary>
public class CullManager : Singleton<CullManager>
{
    /// <summary>Scales the limits of the graphics level.</summary>
    public float Factor { get; set; } = 1;

    public void Reset()
    {
    }

    public void RigisterAllMessage()
    {
    }
}
