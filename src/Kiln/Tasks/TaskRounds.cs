using Hearth;

namespace zr;

/// <summary>The player's progress with the day's bounty tasks.</summary>
[ScriptVisible]
public class BountyTaskInfo(int id, int num, int is_reward)
{
    /// <summary>The current task; 0 for none.</summary>
    public int id = id;

    /// <summary>Number of tasks done.</summary>
    public int num = num;

    /// <summary>0 while the round's reward has not been fetched.</summary>
    public int is_reward = is_reward;
}

/// <summary>The player's progress with the guild's tasks.</summary>
[ScriptVisible]
public class GuildTaskInfo(int id, int num, int reward_state)
{
    public int id = id;
    public int num = num;

    /// <summary>1 if a reward is waiting.</summary>
    public int reward_state = reward_state;
}
