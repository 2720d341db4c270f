namespace zr;

/// <summary>Leads new players step by step. Not built yet.</summary>
public class GuideManager : Singleton<GuideManager>
{
    private int _pauses;

    public bool IsPause => _pauses > 0;

    /// <summary>Holds all guides until each call has had its <see cref="Resume"/>.</summary>
    public bool IsPlayingGuideStep => false;

    public void Pause() => _pauses++;

    public void Resume() => _pauses--;

    /// <summary>Drops all pauses.</summary>
    public void ResetEnableRef() => _pauses = 0;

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
