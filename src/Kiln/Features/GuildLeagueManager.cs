namespace zr;

/// <summary>Battles between guilds.</summary>
public class GuildLeagueManager : Singleton<GuildLeagueManager>
{
    public void RegisterAllMessages()
    {
    }

    public void Reset()
    {
    }
}
