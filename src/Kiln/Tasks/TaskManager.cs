using Hearth;

namespace zr;

/// <summary>The local player's tasks. Not built yet.</summary>
[ScriptVisible]
public class TaskManager : Singleton<TaskManager>
{
    /// <summary>None before the server has told.</summary>
    public BountyTaskInfo? BountyTaskInfo { get; set; }

    public GuildTaskInfo? GuildTaskInfo { get; set; }

    /// <summary>Bounty tasks that are neither finished nor void.</summary>
    public List<Task> VisibleBountyTasks => [];

    public List<Task> VisibleGuildTasks => [];

    public void RegisterAllMessage()
    {
    }

    public void Reset()
    {
    }
}
