using Hearth;

namespace zr;

/// <summary>Announces the next system that will open. Not built yet.</summary>
[ScriptVisible]
public class SysPreviewManager : Singleton<SysPreviewManager>
{
    public void RegisterAllMessages()
    {
    }

    public void Reset()
    {
    }
}
