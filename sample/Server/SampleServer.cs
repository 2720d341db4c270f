using System.Net;
using Kiln.Protocol;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;

namespace Kiln.Sample.Server;

/// <summary>The whole sample server: web services, main game server and map server in one process.</summary>
/// <remarks>
/// Services are found by their attribute, message modules and web endpoints by their base classes, so adding one takes only a new file.
/// </remarks>
public sealed class SampleServer : IAsyncDisposable
{
    private const int LongestForm = 65_536;

    private readonly WebApplication _app;

    private SampleServer(WebApplication app) => _app = app;

    /// <summary>Ends with a slash; the control server's addresses start with it.</summary>
    public string WebAddress => _app.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First() + "/";

    public int MainPort => Get<SessionHost>().MainPort;

    public int MapPort => Get<SessionHost>().MapPort;

    /// <summary>The servers' states and the simulated trouble can be changed at any time.</summary>
    public GameServers Servers => Get<GameServers>();

    private static IEnumerable<Type> ServiceTypes =>
        typeof(SampleServer).Assembly.GetTypes().Where(type => type.IsDefined(typeof(ServiceAttribute), inherit: false));

    public static async Task<SampleServer> Start(KilnSettings settings)
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.WebHost.ConfigureKestrel(web =>
        {
            web.Listen(IPAddress.Parse(settings.Server.Address), settings.Server.WebPort);
            web.Limits.MaxRequestBodySize = LongestForm;
            var most = web.ApplicationServices.GetRequiredService<ConnectionLimits>().Web;
            (web.Limits.MaxConcurrentConnections, web.Limits.MaxConcurrentUpgradedConnections) = (most, most);
        });
        builder.Logging.AddFilter("Microsoft", LogLevel.Warning);
        // Strangers could fill the log: it warns of every connection that is refused.
        builder.Logging.AddFilter("Microsoft.AspNetCore.Server.Kestrel.Connections", LogLevel.Error);
        AddServices(builder.Services, settings);

        var app = builder.Build();
        app.UseWebSockets();
        foreach (var type in ServiceTypes)
            app.Services.GetRequiredService(type);
        foreach (var endpoints in app.Services.GetServices<WebEndpoints>())
            endpoints.Map(app);
        foreach (var module in app.Services.GetServices<MessageModule>())
            module.Register(app.Services.GetRequiredService<MessageRouter>());

        try
        {
            app.Services.GetRequiredService<SessionHost>().Start();
            await app.StartAsync();
        }
        catch
        {
            // Frees the ports and the database for the next attempt.
            await app.DisposeAsync();
            throw;
        }
        app.Services.GetRequiredService<Company>().Start();
        return new SampleServer(app);
    }

    /// <summary>Returns any service or module of the server.</summary>
    public T Get<T>() where T : notnull => _app.Services.GetRequiredService<T>();

    /// <summary>Brings a scripted player of this account into the game; it is on a map after a few updates.</summary>
    public Task<ScriptedPlayer> EnterScripted(string account, uint vocation = 1, uint gender = 1) => Get<Company>().Enter(account, vocation, gender);

    public async ValueTask DisposeAsync()
    {
        await _app.StopAsync();
        await Get<GameLoop>().Ask(() =>
        {
            // First, so that nobody reads how the others leave.
            Get<SessionHost>().CutAll();
            foreach (var player in Get<Players>().All.ToArray())
                Get<Players>().Leave(player);
            return true;
        });
        Get<SaveQueue>().Drain();
        await _app.DisposeAsync();
    }

    private static void AddServices(IServiceCollection services, KilnSettings settings)
    {
        services.AddSingleton<IHostLifetime, OwnersLifetime>();
        services.AddSingleton<IConnectionListenerFactory, WebPort>();
        services.AddSingleton(settings);
        services.AddSingleton(settings.Server);
        services.AddSingleton(_ => new Database(settings.Server.DataFolder));
        foreach (var type in ServiceTypes)
            services.AddSingleton(type);
        AddEvery<MessageModule>(services);
        AddEvery<WebEndpoints>(services);
    }

    private static void AddEvery<T>(IServiceCollection services) where T : class
    {
        foreach (var type in typeof(T).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(T)) && !type.IsAbstract))
        {
            services.AddSingleton(type);
            services.AddSingleton(all => (T)all.GetRequiredService(type));
        }
    }

    /// <summary>Leaves the process's signals to the program that hosts the server.</summary>
    private sealed class OwnersLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
