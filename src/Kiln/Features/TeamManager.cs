using Hearth;

namespace zr;

/// <summary>The team of the local player. Not built yet.</summary>
[ScriptVisible]
public class TeamManager : Singleton<TeamManager>
{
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
