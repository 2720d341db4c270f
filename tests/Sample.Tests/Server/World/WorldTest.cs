using Kiln.Protocol;
using Kiln.Sample.Server;
using Net;

namespace Sample.Tests.Server.World;

using Player = Kiln.Sample.Server.Player;

/// <summary>Base of tests that run the sample server's world on their own clock, with scripted clients.</summary>
public abstract class WorldTest : IAsyncLifetime
{
    protected const uint Village = 1001, Slipmere = 1002, Shardlands = 1003;
    protected const uint Warden = 1, Emberwright = 2, Shard = 3;
    protected const uint PracticePot = 2000, Clodling = 2001;

    private const float StepSeconds = 0.05f;

    private readonly List<ScriptedPlayer> _clients = [];
    private Lockstep _lockstep = null!;

    internal TestServer Server { get; private set; } = null!;

    protected GameMaster Master => Server.Get<GameMaster>();

    protected Kiln.Sample.Server.Tables Tables => Server.Get<Kiln.Sample.Server.Tables>();

    protected long Now => Server.Get<GameClock>().Now;

    public async ValueTask InitializeAsync() => Use(await TestServer.Start());

    public async ValueTask DisposeAsync()
    {
        _clients.ForEach(client => client.Dispose());
        _lockstep.Dispose();
        await Server.DisposeAsync();
        GC.SuppressFinalize(this);
    }

    /// <summary>Collects the messages of a kind that the client gets from now on.</summary>
    protected static List<T> Collect<T>(ScriptedPlayer client) where T : IServerMessage, new()
    {
        var messages = new List<T>();
        client.On<T>(messages.Add);
        return messages;
    }

    /// <summary>Logs a client in; it is then in the game, but not yet on a map.</summary>
    protected ScriptedPlayer LogIn(string account, uint vocation = Warden)
    {
        var client = Server.Server.EnterScripted(account, vocation).Result;
        _clients.Add(client);
        return client;
    }

    /// <summary>Enters the world; returns the client and its player on the server.</summary>
    protected (ScriptedPlayer Client, Player Player) Enter(string account, uint vocation = Warden)
    {
        var client = LogIn(account, vocation);
        StepUntil(() => client.IsOnMap);
        return (client, _lockstep.Ask(() => Server.Get<Players>().Find(client.Uuid)!));
    }

    /// <summary>Changes the server's state, and gives the clients time to receive that and answer.</summary>
    protected void Do(Action change)
    {
        _lockstep.Do(change);
        Step(3 * StepSeconds);
    }

    protected Beast Spawn(Player near, uint actor, float x, float z = 0)
    {
        Beast beast = null!;
        Do(() => beast = Master.Spawn(near, actor, x, z));
        return beast;
    }

    /// <summary>Sends a request that may be refused; returns the error code, or 0.</summary>
    protected int Request<T>(ScriptedPlayer client, T request) where T : IClientMessage
    {
        var errors = Collect<S2CSysError>(client);
        client.Main.Send(request);
        Step(4 * StepSeconds);
        return (int)(errors.SingleOrDefault()?.err_code ?? 0);
    }

    protected void Step(float seconds = 2 * StepSeconds)
    {
        for (var i = 0; i < MathF.Round(seconds / StepSeconds); i++)
            _lockstep.Step(StepSeconds, () => _clients.ForEach(client => client.Update(Now)));
    }

    /// <summary>Lets a long time pass in coarse steps, for when nobody moves.</summary>
    protected void Skip(float seconds)
    {
        for (var i = 0; i < seconds; i++)
            _lockstep.Step(1, () => _clients.ForEach(client => client.Update(Now)));
        Step(4 * StepSeconds);
    }

    /// <returns>The seconds it took.</returns>
    protected float StepUntil(Func<bool> isDone, float mostSeconds = 30, Action? eachStep = null)
    {
        var start = Now;
        while (!isDone())
        {
            Assert.True(Now - start < mostSeconds * 1000, $"not done after {mostSeconds} s");
            eachStep?.Invoke();
            Step(StepSeconds);
        }
        return (Now - start) / 1000f;
    }

    /// <summary>Continues with another server, which has the accounts as they are on disk at this moment, as after a crash.</summary>
    /// <param name="changeWorld">Gets the folder of the new server's own copy of tables, levels and grids.</param>
    protected async Task Crash(Action<string>? changeWorld = null)
    {
        var copy = Directory.CreateTempSubdirectory("kiln-server-").FullName;
        var world = Server.Settings.Server.WorldFolder;
        foreach (var file in Directory.GetFiles(Path.Join(world, "server"), "*", SearchOption.AllDirectories))
        {
            var target = Path.Join(copy, Path.GetRelativePath(world, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target);
        }

        changeWorld?.Invoke(Path.Join(copy, "server"));
        foreach (var file in Directory.GetFiles(Server.Settings.Server.DataFolder).Where(file => !file.EndsWith("-shm")))
            File.Copy(file, Path.Join(copy, Path.GetFileName(file)));
        await DisposeAsync();
        _clients.Clear();
        Use(await TestServer.Start(settings => settings.Server.DataFolder = settings.Server.WorldFolder = copy));
    }

    private void Use(TestServer server) => (Server, _lockstep) = (server, new Lockstep(server.Server));
}
