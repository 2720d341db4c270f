using System.Net;
using Kiln.Protocol;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;

namespace Kiln.Sample.Server;

/// <summary>The whole sample server: web services, main game server and map server in one process.</summary>
/// <remarks>Message modules and web endpoints are found by their base classes, so a new one is a new file and nothing else.</remarks>
public sealed class SampleServer : IAsyncDisposable
{
    private const int LongestForm = 65_536;

    private readonly WebApplication _app;

    private SampleServer(WebApplication app) => _app = app;

    /// <summary>Ends with a slash; the control server answers below it.</summary>
    public string WebAddress => _app.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First() + "/";

    public int MainPort => Get<SessionHost>().MainPort;

    public int MapPort => Get<SessionHost>().MapPort;

    /// <summary>Their states and the trouble to play can be changed at any time.</summary>
    public GameServers Servers => Get<GameServers>();

    public static async Task<SampleServer> Start(KilnSettings settings)
    {
        WebApplicationBuilder builder = WebApplication.CreateSlimBuilder();
        builder.WebHost.ConfigureKestrel(web =>
        {
            web.Listen(IPAddress.Parse(settings.Server.Address), settings.Server.WebPort);
            web.Limits.MaxRequestBodySize = LongestForm;
        });
        builder.Logging.AddFilter("Microsoft", LogLevel.Warning);
        AddServices(builder.Services, settings);

        WebApplication app = builder.Build();
        foreach (WebEndpoints endpoints in app.Services.GetServices<WebEndpoints>())
            endpoints.Map(app);
        foreach (MessageModule module in app.Services.GetServices<MessageModule>())
            module.Register(app.Services.GetRequiredService<MessageRouter>());

        app.Services.GetRequiredService<SessionHost>().Start();
        await app.StartAsync();
        return new SampleServer(app);
    }

    /// <summary>Any service or module of the server.</summary>
    public T Get<T>() where T : notnull => _app.Services.GetRequiredService<T>();

    public async ValueTask DisposeAsync()
    {
        await _app.StopAsync();
        await Get<GameLoop>().Ask(() =>
        {
            foreach (Player player in Get<Players>().All.ToArray())
                Get<Players>().Leave(player);
            return true;
        });
        await _app.DisposeAsync();
    }

    private static void AddServices(IServiceCollection services, KilnSettings settings)
    {
        services.AddSingleton<IHostLifetime, OwnersLifetime>();
        services.AddSingleton(settings);
        services.AddSingleton(settings.Server);
        services.AddSingleton(_ => new Database(FolderOf(settings.Server)));
        services.AddSingleton<AccountStore>();
        services.AddSingleton<Tokens>();
        services.AddSingleton<GameServers>();
        services.AddSingleton<GameClock>();
        services.AddSingleton<GameLoop>();
        services.AddSingleton<TableFile>();
        services.AddSingleton<Players>();
        services.AddSingleton<MessageRouter>();
        services.AddSingleton<SessionHost>();
        services.AddSingleton<ControlServer>();
        services.AddSingleton<PublishedWorld>();
        AddEvery<MessageModule>(services);
        AddEvery<WebEndpoints>(services);
    }

    private static void AddEvery<T>(IServiceCollection services) where T : class
    {
        foreach (Type type in typeof(T).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(T)) && !type.IsAbstract))
        {
            services.AddSingleton(type);
            services.AddSingleton(all => (T)all.GetRequiredService(type));
        }
    }

    /// <summary>Leaves the process's signals to whoever hosts the server.</summary>
    private sealed class OwnersLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }

    private static string FolderOf(ServerSettings settings) => settings.DataFolder.Length > 0
        ? settings.DataFolder
        : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "kiln-server");
}
