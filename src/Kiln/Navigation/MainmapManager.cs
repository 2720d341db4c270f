namespace zr;

/// <summary>Lines of the current map and taps on the ground. Not built yet.</summary>
public partial class MainmapManager : Singleton<MainmapManager>
{
    public void RegisterAllMessage()
    {
    }

    public void Update()
    {
    }
}
