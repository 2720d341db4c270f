using Hearth;

namespace zr;

/// <summary>All running effects.</summary>
[ScriptVisible]
public class EffectManager : Singleton<EffectManager>
{
    public void Update()
    {
    }
}
