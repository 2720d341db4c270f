namespace zr;

/// <summary>Lines of the current map and taps on the ground.</summary>
public class MainmapManager : Singleton<MainmapManager>
{
    public void RegisterAllMessage()
    {
    }

    public void Update()
    {
    }
}
