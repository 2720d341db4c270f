using Hearth;
using Net;

namespace zr;

/// <summary>The guild league as last reported by the server: who takes part, in which camp, and which rounds are over.</summary>
/// <remarks>The server sends the levels until the battles begin, and then the battles; only one of the two is known.</remarks>
[ScriptVisible]
public class GuildLeagueManager : Singleton<GuildLeagueManager>
{
    private List<uint> _camps = [];
    private List<PkgGlLevelInfo> _levels = [];
    private List<PkgGlBattleInfo> _battles = [];

    public void RegisterAllMessages()
    {
        var game = Game.Instance;
        game.On<S2CGleagueCamp>(message => _camps = message.guild_ids);
        game.On<S2CGuildLeagueLevelInfo>(message => Take(message.infos, []));
        game.On<S2CGuildLeagueBattleInfo>(message => Take([], message.infos));
        game.On<S2CGuildLeagueRefresh>(_ => Ask());
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_FIRST_ENTER_SCENE, _ => Ask());
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_NET_RECONNECT, _ => Ask());
    }

    public void Reset() => (_camps, _levels, _battles) = ([], [], []);

    /// <summary>1 is blue and 2 is red; 0 for a guild that does not take part.</summary>
    public uint GetGuildCamp(uint guildId) => (uint)(_camps.IndexOf(guildId) + 1);

    /// <summary>Whether the guild takes part; 0 stands for the player's own guild.</summary>
    public bool CanJoinLeague(uint guildId)
    {
        var guild = Named(guildId);
        return _levels.Exists(level => Lists(level.guilds, guild))
            || _battles.Exists(battle => battle.round_one.Concat(battle.round_two).Any(round => Lists(round.guilds, guild)));
    }

    /// <summary>Whether the guild's first round is over; 0 stands for the player's own guild.</summary>
    public bool RoundOneIsOver(uint guildId) => IsOver(battle => battle.round_one, Named(guildId));

    /// <summary>Whether the guild's second round is over; 0 stands for the player's own guild.</summary>
    public bool RoundTwoIsOver(uint guildId) => IsOver(battle => battle.round_two, Named(guildId));

    private static uint Named(uint guildId) => guildId != 0 ? guildId : LocalPlayerManager.Instance.GuildID;

    private static bool Lists(List<PkgKvStr> guilds, uint guild) => guilds.Exists(listed => listed.k == guild);

    private static void Ask() => NetClient.BaseClient.Send(new C2SGuildLeagueInfo());

    private bool IsOver(Func<PkgGlBattleInfo, List<PkgGlRoundInfo>> roundsOf, uint guild) =>
        _battles.Exists(battle => roundsOf(battle).Exists(round => round.winner != 0 && Lists(round.guilds, guild)));

    private void Take(List<PkgGlLevelInfo> levels, List<PkgGlBattleInfo> battles)
    {
        (_levels, _battles) = (levels, battles);
        ClientEventMgr.Fire(ClientEvent.CE_GUILD_LEAGUE_INFO_CHANGED);
    }
}
