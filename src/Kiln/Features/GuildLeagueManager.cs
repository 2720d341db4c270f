using Hearth;

namespace zr;

/// <summary>Battles between guilds.</summary>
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
