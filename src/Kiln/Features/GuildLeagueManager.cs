using Hearth;

namespace zr;

/// <summary>Battles between guilds. Not built yet.</summary>
[ScriptVisible]
public class GuildLeagueManager : Singleton<GuildLeagueManager>
{
    /// <summary>Guild 0 is that of the player, as below.</summary>
    public bool CanJoinLeague(uint guildId) => false;

    public bool RoundOneIsOver(uint guildId) => false;

    /// <summary>1 is blue and 2 red; 0 for a guild that takes no part.</summary>
    public uint GetGuildCamp(uint guildId) => 0;

    public void RegisterAllMessages()
    {
    }

    public void Reset()
    {
    }
}
