namespace zr;

/// <summary>The target that the player has picked.</summary>
public class LockTargetManager : Singleton<LockTargetManager>
{
    public void Reset()
    {
    }
}
