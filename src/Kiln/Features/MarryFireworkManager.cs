using Hearth;

namespace zr;

/// <summary>Fireworks at weddings. Not built yet.</summary>
[ScriptVisible]
public class MarryFireworkManager : Singleton<MarryFireworkManager>
{
    public void Update()
    {
    }
}
