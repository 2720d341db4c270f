namespace zr;

/// <summary>Marriages and weddings.</summary>
public class MarryManager : Singleton<MarryManager>
{
    public void RegisterAllMessage()
    {
    }

    public void Reset()
    {
    }
}
