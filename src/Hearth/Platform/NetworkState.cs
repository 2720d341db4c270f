using System.Net.NetworkInformation;

namespace Hearth;

/// <summary>How the device is connected; servers rely on the numbers.</summary>
public enum Reachability
{
    None = 0,
    CarrierData = 1,
    LocalNetwork = 2,
}

/// <summary>Finds out whether any network is up, and the address of a network card.</summary>
/// <remarks>The loopback network counts, since a server may run on this machine. As the state is needed in every
/// frame, it is read again only after a change.</remarks>
internal static class NetworkState
{
    private static volatile bool _isKnown;
    private static volatile bool _isUp;

    static NetworkState()
    {
        NetworkChange.NetworkAddressChanged += (_, _) => _isKnown = false;
        NetworkChange.NetworkAvailabilityChanged += (_, _) => _isKnown = false;
    }

    public static Reachability Read()
    {
        if (!_isKnown)
        {
            _isKnown = true;
            _isUp = NetworkInterface.GetAllNetworkInterfaces()
                .Any(network => network.OperationalStatus is OperationalStatus.Up or OperationalStatus.Unknown);
        }
        return _isUp ? Reachability.LocalNetwork : Reachability.None;
    }

    public static string CardAddress() => NetworkInterface.GetAllNetworkInterfaces()
        .Where(card => card.NetworkInterfaceType != NetworkInterfaceType.Loopback)
        .Select(card => card.GetPhysicalAddress().ToString())
        .FirstOrDefault(address => address.Length > 0, "");
}
