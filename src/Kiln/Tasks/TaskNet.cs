namespace zr;

/// <summary>Messages about tasks.</summary>
public class TaskNet : Singleton<TaskNet>
{
    public void RegisterMessages()
    {
    }
}
