namespace zr;

/// <summary>When skills and goods can be used again. Not built yet.</summary>
public class CooldownManager : Singleton<CooldownManager>
{
    public void RegisterAllMessage()
    {
    }

    public void Reset()
    {
    }

    /// <summary>Milliseconds that the server has set for a cooldown; 0 when it has not.</summary>
    public uint GetCDFromServer(uint cd_id) => 0;
}
