using Hearth;

namespace zr;

/// <summary>Messages about tasks. Not built yet.</summary>
[ScriptVisible]
public class TaskNet : Singleton<TaskNet>
{
    internal static void AwaitFirstMessages() { }

    public void RegisterMessages()
    {
    }
}
