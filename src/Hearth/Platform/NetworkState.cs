using System.Net.NetworkInformation;

namespace Hearth;

/// <summary>How the device reaches the outside; the numbers are those that peers know.</summary>
public enum Reachability
{
    None = 0,
    CarrierData = 1,
    LocalNetwork = 2,
}

/// <summary>Whether any network is up; asked in every frame, so it is read anew only after a change.</summary>
/// <remarks>A server may run on this machine, so its own loop counts as a network.</remarks>
internal static class NetworkState
{
    private static volatile bool s_isKnown;
    private static volatile bool s_isUp;

    static NetworkState()
    {
        NetworkChange.NetworkAddressChanged += (_, _) => s_isKnown = false;
        NetworkChange.NetworkAvailabilityChanged += (_, _) => s_isKnown = false;
    }

    public static Reachability Read()
    {
        if (!s_isKnown)
        {
            s_isKnown = true;
            s_isUp = NetworkInterface.GetAllNetworkInterfaces()
                .Any(network => network.OperationalStatus is OperationalStatus.Up or OperationalStatus.Unknown);
        }
        return s_isUp ? Reachability.LocalNetwork : Reachability.None;
    }
}
