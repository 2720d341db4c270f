using Hearth;

namespace zr;

/// <summary>How far the player is with the bounty tasks of the day.</summary>
[ScriptVisible]
public class BountyTaskInfo
{
    /// <summary>0 when there is none at present.</summary>
    public int id;
    public int num;
    public int is_reward;
}

/// <summary>The same for the tasks of the guild.</summary>
[ScriptVisible]
public class GuildTaskInfo
{
    public int id;
    public int num;
    public int reward_state;
}
