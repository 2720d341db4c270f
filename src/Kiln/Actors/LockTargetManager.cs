namespace zr;

/// <summary>The target that the player has picked. Not built yet.</summary>
public class LockTargetManager : Singleton<LockTargetManager>
{
    public void Reset()
    {
    }
}
