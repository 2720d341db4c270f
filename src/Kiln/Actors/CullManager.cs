namespace zr;

/// <summary>Limits how many players are shown at once. Not built yet.</summary>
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
