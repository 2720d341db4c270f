namespace zr;

/// <summary>Things of a map that can be used.</summary>
public class InterObjectManager : Singleton<InterObjectManager>
{
    public void DestroyAllAndBoss()
    {
    }

    public void Reset()
    {
    }
}
