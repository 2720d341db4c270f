namespace zr;

/// <summary>The pace at which one panel's numbers or words rise.</summary>
public class FightEffectPlayData
{
    /// <summary>Scale of the display time in a hurry.</summary>
    public float HurryPlayTimeBySeconds = 2;

    public float NormalPlayDeltaTimeBySeconds = 0.5f;
    public float HurryPlayDeltaTimeBySeconds = 0.2f;

    /// <summary>Queue length beyond which the display hurries.</summary>
    public int NormalContainerSize = 20;

    /// <summary>Entries that the queue accepts beyond <see cref="NormalContainerSize"/>; further ones are dropped.</summary>
    public int HurryContainerSize = 20;

    internal bool IsFull(int waiting) => waiting >= NormalContainerSize + HurryContainerSize;
}
