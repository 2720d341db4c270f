using System.Globalization;
using System.Net;
using System.Runtime.InteropServices;
using SDL;

namespace Hearth;

/// <summary>Facts about the graphics hardware and its driver.</summary>
public sealed record GraphicsFacts(
    string Name = "", string Type = "", string Vendor = "", string Version = "", int Id = 0, int VendorId = 0,
    int ShaderLevel = 0, int MemoryMegabytes = 0);

/// <summary>Facts about the machine, with its clipboard and microphone. Most can be set, so that tests can simulate any device.</summary>
public sealed class Device
{
    private const string IdKey = "Hearth.DeviceId";

    private string? _clipboard;
    private float? _batteryLevel;
    private Reachability? _reachability;
    private Lazy<DnsEndPoint?> _proxy =
        new(() => new OutsideProxy().GetProxy(new Uri("http://example.org/")) is { } proxy ? new DnsEndPoint(proxy.Host, proxy.Port) : null);

    /// <summary>Identifier stored in the preferences, so a fresh storage folder counts as a new device.</summary>
    public string UniqueId
    {
        get
        {
            if (!Application.Preferences.Has(IdKey))
            {
                Application.Preferences.SetText(IdKey, Guid.NewGuid().ToString("N"));
                Application.Preferences.Save();
            }
            return Application.Preferences.GetText(IdKey);
        }
        set => Application.Preferences.SetText(IdKey, value);
    }

    public string Name { get; set; } = Environment.MachineName;

    public string Model { get => field ??= Hardware.Model(); set; }

    /// <summary>True even with a mouse, because its left button counts as a finger.</summary>
    public bool HasTouches { get; set; } = true;

    public string OperatingSystem { get; set; } = RuntimeInformation.OSDescription;

    /// <summary>The system's language, such as "en-GB".</summary>
    public CultureInfo Language { get; set; } = CultureInfo.InstalledUICulture;

    public int MemoryMegabytes { get; set; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>Free memory in bytes.</summary>
    public long FreeMemory
    {
        get
        {
            var memory = GC.GetGCMemoryInfo();
            return Math.Max(0, memory.TotalAvailableMemoryBytes - memory.MemoryLoadBytes);
        }
    }

    /// <summary>Address of the first network card, as 12 hexadecimal digits; empty without one.</summary>
    public string NetworkCardAddress { get => field ??= NetworkState.CardAddress(); set; }

    public int ProcessorCount { get; set; } = Environment.ProcessorCount;

    /// <summary>Clock rate of the processor; 0 = unknown.</summary>
    public int ProcessorMegahertz { get => field < 0 ? field = Hardware.ProcessorMegahertz() : field; set; } = -1;

    public string ProcessorType { get => field ??= Hardware.ProcessorType(); set; }

    public GraphicsFacts Graphics { get; set; } = new();

    public Reachability Reachability { get => _reachability ?? NetworkState.Read(); set => _reachability = value; }

    /// <summary>Host and port of the system's proxy for plain web addresses, or null. Windows may
    /// search the network for it, which takes seconds.</summary>
    public DnsEndPoint? Proxy { get => _proxy.Value; set => _proxy = new Lazy<DnsEndPoint?>(value); }

    /// <summary>Charge from 0 to 1; always 1 without a battery.</summary>
    public float BatteryLevel { get => HasBattery ? ReadBattery() : 1; set => _batteryLevel = value; }

    public bool HasBattery => ReadBattery() >= 0;

    /// <summary>Whether the user allows the program to record sound.</summary>
    public bool MayRecord { get; set; } = true;

    /// <summary>Starts a recording; gives null without a microphone. Set by the program or a test.</summary>
    public Func<IAudioInput?> OpenMicrophone { get; set; } = () => null;

    /// <summary>The system's clipboard if there is a window, else the program's own.</summary>
    public string Clipboard
    {
        get => HasWindow ? SDL3.SDL_GetClipboardText() ?? "" : _clipboard ?? "";
        set
        {
            _clipboard = value;
            if (HasWindow)
                SDL3.SDL_SetClipboardText(value);
        }
    }

    private static bool HasWindow => (SDL3.SDL_WasInit(SDL_InitFlags.SDL_INIT_VIDEO) & SDL_InitFlags.SDL_INIT_VIDEO) != 0;

    /// <returns>The charge; below 0 without a battery.</returns>
    private unsafe float ReadBattery()
    {
        if (_batteryLevel is { } level)
            return level;
        int percent;
        SDL3.SDL_GetPowerInfo(null, &percent);
        return percent / 100f;
    }
}
