namespace zr;

/// <summary>What the player has chosen not to see.</summary>
public class ShieldManager : Singleton<ShieldManager>
{
    public void Reset()
    {
    }
}
