using Hearth;

namespace zr;

/// <summary>Battles between guilds. Not built yet.</summary>
[ScriptVisible]
public class GuildLeagueManager : Singleton<GuildLeagueManager>
{
    public void RegisterAllMessages()
    {
    }

    public void Reset()
    {
    }
}
