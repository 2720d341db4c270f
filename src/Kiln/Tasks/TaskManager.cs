using Hearth;

namespace zr;

/// <summary>The local player's tasks.</summary>
[ScriptVisible]
public class TaskManager : Singleton<TaskManager>
{
    public void RegisterAllMessage()
    {
    }

    public void Reset()
    {
    }
}
