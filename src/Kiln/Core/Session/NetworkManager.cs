/*
 * Polls the device's reachability about once a second, fires an event when it differs from the
 * stored state, and offers that state as text along with a device address.
 */
using System.Net.NetworkInformation;
using System.Net.Sockets;
using Hearth;

namespace zr;

/// <summary>Watches the device's internet connection.</summary>
[ScriptVisible]
public class NetworkManager : Singleton<NetworkManager>
{
    private const float CheckInterval = 1;

    private float _lastCheck;

    /// <summary>
    /// Read at creation, so the first check reports only a change since then.
    /// </summary>
    public Reachability NetState { get; private set; } = Application.Device.Reachability;

    public void Update()
    {
        var now = Application.Clock.UnscaledTime;
        if (now - _lastCheck < CheckInterval)
            return;

        _lastCheck = now;
        var state = Application.Device.Reachability;
        if (state == NetState)
            return;

        // Stored before the event is fired, so that a listener reading NetState gets the new
        // value.
        NetState = state;
        ClientEventMgr.Fire(ClientEvent.CE_NETWORK_CHANGE);
    }

    /// <summary>
    /// Reads the stored state, which can lag behind the device by about one check interval.
    /// </summary>
    public string GetNetworkStateStr() => NetState switch
    {
        Reachability.LocalNetwork => "Wifi",
        Reachability.CarrierData => "4G",
        _ => "Lost",
    };

    /// <summary>One of the device's addresses: the last in the platform's order. Empty if there is none.</summary>
    public string GetIpAddress() =>
        NetworkInterface.GetAllNetworkInterfaces()
            .SelectMany(device => device.GetIPProperties().UnicastAddresses)
            .Select(entry => entry.Address)
            .LastOrDefault(address => address.AddressFamily == AddressFamily.InterNetwork || Socket.OSSupportsIPv6)
            ?.ToString() ?? "";
}
