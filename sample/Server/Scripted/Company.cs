using Kiln.Protocol;
using Net;

namespace Kiln.Sample.Server;

/// <summary>The server's own players. They connect, log in and walk like anybody else, on the maps that are open to newcomers.</summary>
[Service]
public sealed class Company(
    SessionHost host, AccountStore store, Tokens tokens, NewRoles newRoles, Tables tables, Stages stages, GameLoop loop, GameClock clock,
    KilnSettings settings, ILogger<Company> log)
{
    /// <summary>How many in three stay on the first map.</summary>
    private const int StayAtHome = 2;

    private const uint Genders = 2, FirstTeamTarget = 1;

    private readonly List<Stroller> _strollers = [];

    /// <summary>Enters with the account's role, or with a new one, whose looks follow from the account.</summary>
    public Task<ScriptedPlayer> Enter(string account, uint vocation, uint gender)
    {
        var wish = new C2SCreateRole { rid = vocation, gender = gender };
        wish.shows.AddRange(newRoles.AnyLooks(vocation, gender, new Random(account.Sum(letter => letter))));
        var ticket = tokens.Issue(TokenPurpose.Ticket, store.AccountOf(account));
        // Runs on the thread pool, so that a caller may block on it.
        return Task.Run(() => ScriptedPlayer.Enter(settings.Server.Address, host.MainPort, settings.Wire, account, ticket, wish: wish));
    }

    internal void Start()
    {
        if (settings.Server.ScriptedPlayers <= 0 || tables.Vocations.Count == 0)
            return;

        loop.Post(() => loop.Every(Maps.TickSeconds, () => _strollers.ForEach(stroller => stroller.Update(clock.Now))));
        _ = Task.Run(EnterAll);
    }

    private async Task EnterAll()
    {
        var vocations = tables.Vocations.Keys.ToArray();
        try
        {
            for (var i = 0; i < settings.Server.ScriptedPlayers; i++)
            {
                // The name is too long for the control server's login, so that no player gets a ticket for it.
                var player = await Enter($"scripted player number {i} of the sample server", vocations[i % vocations.Length], (uint)i % Genders + 1);
                var number = i;
                loop.Post(() => SendOut(player, number));
            }
        }
        catch (Exception failure)
        {
            log.LogWarning("Not all scripted players have come in: {Reason}", failure.Message);
        }
    }

    private void SendOut(ScriptedPlayer player, int number)
    {
        var open = tables.Instances.Values.Where(instance => instance is { IsField: true, LeastLevel: <= 1 }).ToArray();
        var home = number % (StayAtHome + 1) < StayAtHome ? open[0] : open[^1];
        if (stages.Of(home) is { } stage)
            _strollers.Add(new Stroller(player, home.Id, stage));
        if (number == 0)
            SmallTalk.Join(player);
        if (number == StayAtHome)
            TeamManners.Lead(player, FirstTeamTarget);
        else
            TeamManners.Follow(player);
    }
}
