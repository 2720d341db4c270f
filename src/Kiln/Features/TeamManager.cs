using Hearth;

namespace zr;

/// <summary>The team of the local player. Not built yet.</summary>
[ScriptVisible]
public class TeamManager : Singleton<TeamManager>
{
    /// <summary>0 without a team.</summary>
    public uint TeamId => 0;

    public bool IsLeader(uint uuid) => false;

    public bool IsMember(uint uuid) => false;

    public void RegisterAllMessage()
    {
    }

    public void Update()
    {
    }

    public void Reset(bool ignore_reconnect)
    {
    }
}
