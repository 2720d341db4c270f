using Hearth;

namespace zr;

/// <summary>All running effects. Not built yet.</summary>
[ScriptVisible]
public class EffectManager : Singleton<EffectManager>
{
    public void Update()
    {
    }
}
