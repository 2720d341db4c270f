using Hearth;

namespace zr;

/// <summary>Messages about tasks.</summary>
[ScriptVisible]
public class TaskNet : Singleton<TaskNet>
{
    public void RegisterMessages()
    {
    }
}
