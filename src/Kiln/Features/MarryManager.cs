using Hearth;

namespace zr;

/// <summary>Marriages and weddings.</summary>
[ScriptVisible]
public class MarryManager : Singleton<MarryManager>
{
    public void RegisterAllMessage()
    {
    }

    public void Reset()
    {
    }
}
