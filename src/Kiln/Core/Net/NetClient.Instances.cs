using Kiln;
using Kiln.Protocol;

namespace Net;

/// <summary>The process-wide clients, each made on first use.</summary>
public partial class NetClient
{
    private static NetClient? _baseClient;
    private static NetClient? _crossClient;

    static NetClient() => Singletons.Register(() =>
    {
        _baseClient?.Stop();
        _crossClient?.Stop();
        _baseClient = null;
        _crossClient = null;
        CrossToggle = false;
    });

    /// <summary>Connection to the main game server.</summary>
    public static NetClient BaseClient => _baseClient ??= new NetClient(NetType.NT_TCP, false, new PQEncrypt(KilnSettings.Current.Wire));

    /// <summary>Connection to the server of the player's current map.</summary>
    public static NetClient CrossClient => _crossClient ??= new NetClient(NetType.NT_TCP, true, new PQEncrypt(KilnSettings.Current.Wire));

    public static bool HasCrossClient => _crossClient is not null;

    /// <summary>Whether each frame also updates <see cref="CrossClient"/>.</summary>
    public static bool CrossToggle { get; set; }

    public static NetClient GetBaseClient() => BaseClient;

    public static NetClient GetCrossClient() => CrossClient;
}
