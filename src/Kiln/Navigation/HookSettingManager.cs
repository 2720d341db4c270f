using Hearth;

namespace zr;

/// <summary>The player's settings for fighting alone. Not built yet.</summary>
[ScriptVisible]
public class HookSettingManager : Singleton<HookSettingManager>
{
    public void Reset()
    {
    }

    public void RegisterMessages()
    {
    }
}
