using Hearth;

namespace zr;

/// <summary>Fireworks at weddings.</summary>
[ScriptVisible]
public class MarryFireworkManager : Singleton<MarryFireworkManager>
{
    public void Update()
    {
    }
}
