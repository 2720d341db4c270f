namespace zr;

/// <summary>The local player's tasks.</summary>
public class TaskManager : Singleton<TaskManager>
{
    public void RegisterAllMessage()
    {
    }

    public void Reset()
    {
    }
}
