using Hearth;

namespace zr;

/// <summary>How far the player is with the bounty tasks of the day.</summary>
[ScriptVisible]
public class BountyTaskInfo(int id, int num, int is_reward)
{
    /// <summary>The current task; 0 when there is none.</summary>
    public int id = id;

    /// <summary>How many are done.</summary>
    public int num = num;

    /// <summary>0 while the round's reward has not been fetched.</summary>
    public int is_reward = is_reward;
}

/// <summary>The same for the tasks of the guild.</summary>
[ScriptVisible]
public class GuildTaskInfo(int id, int num, int reward_state)
{
    public int id = id;
    public int num = num;

    /// <summary>1 when a reward waits.</summary>
    public int reward_state = reward_state;
}
