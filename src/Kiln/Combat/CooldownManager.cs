namespace zr;

/// <summary>When skills and goods can be used again.</summary>
public class CooldownManager : Singleton<CooldownManager>
{
    private readonly Dictionary<uint, uint> _fromServer = [];

    public void RegisterAllMessage()
    {
    }

    public void Reset()
    {
    }

    /// <summary>Milliseconds that the server has set for a cooldown; 0 when it has not.</summary>
    public uint GetCDFromServer(uint cd_id) => _fromServer.GetValueOrDefault(cd_id);
}
