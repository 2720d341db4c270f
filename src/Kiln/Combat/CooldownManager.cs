namespace zr;

/// <summary>When skills and goods can be used again.</summary>
public class CooldownManager : Singleton<CooldownManager>
{
    public void RegisterAllMessage()
    {
    }

    public void Reset()
    {
    }
}
