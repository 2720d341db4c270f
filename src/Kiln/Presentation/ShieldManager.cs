using Hearth;

namespace zr;

/// <summary>What the player has chosen not to see. Not built yet.</summary>
[ScriptVisible]
public class ShieldManager : Singleton<ShieldManager>
{
    public void Reset()
    {
    }
}
