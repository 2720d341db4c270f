namespace zr;

/// <summary>The people of the current map.</summary>
public class NpcManager : Singleton<NpcManager>
{
    public void Reset()
    {
    }
}
