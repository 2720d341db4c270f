namespace zr;

/// <summary>The pace at which one panel's numbers or words rise.</summary>
public class FightEffectPlayData
{
    /// <summary>Scale of the display time while hurrying.</summary>
    public float HurryPlayTimeBySeconds = 2;

    public float NormalPlayDeltaTimeBySeconds = 0.5f;
    public float HurryPlayDeltaTimeBySeconds = 0.2f;

    /// <summary>A longer queue hurries.</summary>
    public int NormalContainerSize = 20;

    /// <summary>So many more may wait.</summary>
    public int HurryContainerSize = 20;

    internal bool IsFull(int waiting) => waiting >= NormalContainerSize + HurryContainerSize;
}
