namespace zr;

/// <summary>Things of a map that can be used. Not built yet.</summary>
public class InterObjectManager : Singleton<InterObjectManager>
{
    public void DestroyAllAndBoss()
    {
    }

    public void Reset()
    {
    }
}
