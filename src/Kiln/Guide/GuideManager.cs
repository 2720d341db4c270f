namespace zr;

/// <summary>Leads new players step by step. Not built yet.</summary>
public class GuideManager : Singleton<GuideManager>
{
    public bool IsPause { get; set; }

    /// <summary>Ids of the guides that run now.</summary>
    public List<uint> GetPlayingGuides() => [];

    public void RegisterAllMessages()
    {
    }

    public void Update()
    {
    }

    public void Reset()
    {
    }
}
