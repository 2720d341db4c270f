using Hearth;

namespace zr;

/// <summary>An effect bound to an actor. Not built yet.</summary>
[ScriptVisible]
public class BindEffectInfo
{
    public void CreateInstance()
    {
    }

    public void DestroyInstance()
    {
    }
}
