/*
 * Keeps one datagram client, made on first use without a cipher, and registers a reset that stops
 * and drops it so the next access builds another.
 */
namespace Net;

/// <summary>The client over datagrams, unscrambled.</summary>
public class UDPNetClient() : NetClient(NetType.NT_UDP, false, null)
{
    private static UDPNetClient? _instance;

    static UDPNetClient() => Kiln.Singletons.Register(() =>
    {
        _instance?.Stop();
        _instance = null;
    });

    public static UDPNetClient GetUDPInstance() => _instance ??= new UDPNetClient();

    public static UDPNetClient GetBaseUDPClient() => GetUDPInstance();
}
