/*
 * Gathers facts about the computer once at the start, hands them out singly or as JSON, and moves
 * or shows windows by their handles. Init fills _facts, from which getters such as GetDid answer;
 * until then, and in editions not for computers, they return the defaults of Facts. Init reads
 * Const.IsPCRelease, so PcEdition.Begin sets that flag before calling it. The window methods do
 * not use the facts but look up the window at each call.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using Hearth;
using Newtonsoft.Json.Linq;

namespace Corvid;

/// <summary>Describes the computer to the publisher's services, and controls the window's place on its desktop.</summary>
public static class DeviceInfoUtil
{
    /// <summary>Measures that <see cref="GetSystemResolution"/> can return.</summary>
    public const int SM_CXSCREEN = 0, SM_CYSCREEN = 1, SM_CYCAPTION = 4, SM_CXFULLSCREEN = 16, SM_CYFULLSCREEN = 17;

    /// <summary>Commands for <see cref="ShowWindowEx"/>.</summary>
    public const int SW_HIDE = 0, SW_SHOWNORMAL = 1, SW_SHOWMINIMIZED = 2, SW_SHOWMAXIMIZED = 3, SW_SHOWNOACTIVATE = 4, SW_SHOW = 5,
        SW_MINIMIZE = 6, SW_SHOWMINNOACTIVE = 7, SW_SHOWNA = 8, SW_RESTORE = 9, SW_SHOWDEFAULT = 10, SW_FORCEMINIMIZE = 11;

    /// <summary>The services identify a system by its place in this list, from 1.</summary>
    private static readonly string[] _systems = ["Windows", "Mac", "Linux"];

    /// <summary>
    /// Replaced as a whole by Init and by the reset, and not changed in place.
    /// </summary>
    private static Facts _facts = new();
    private static bool _haveInit;

    /// <summary>
    /// The reset clears both fields together: if the flag stayed set, the next Init would skip
    /// gathering and leave the defaults.
    /// </summary>
    static DeviceInfoUtil() => Kiln.Singletons.Register(() => (_facts, _haveInit) = (new Facts(), false));

    /// <summary>Called once, at the start; only the edition for computers looks at the device.</summary>
    public static void Init()
    {
        if (!_haveInit && zr.Const.IsPCRelease)
            _facts = Gather(Application.Device);
        // Set in other editions too, so only the first call after a reset decides whether facts
        // are gathered. Later calls change nothing, even if the flag for computers has changed.
        _haveInit = true;
    }

    public static string GetDid() => _facts.Did;
    public static string GetTz() => _facts.Tz;
    public static string GetLang() => _facts.Lang;
    public static int GetWidth() => _facts.Size.Width;
    public static int GetHeight() => _facts.Size.Height;
    public static string GetMac() => _facts.Mac;
    public static string GetHost() => _facts.Host;
    /// <summary>
    /// The level when Init ran, not the present one.
    /// </summary>
    public static string GetBattery() => _facts.Battery;
    public static string GetModel() => _facts.Model;
    public static string GetOS() => _facts.OS;
    public static string GetOSVer() => _facts.OSVer;
    public static string GetCPU() => _facts.CPU;
    public static string GetMemory() => _facts.Memory;
    public static string GetGraph() => _facts.Graph;
    public static string GetUserPath() => _facts.UserPath;

    // The engine knows a computer only by its model.
    public static string GetBoard() => "";
    public static string GetBrand() => _facts.Model;
    public static string GetFactory() => "";

    /// <summary>
    /// Copies the short form and adds five entries, so a key added there appears here as well. The
    /// result is a new object at each call, which the caller may change.
    /// </summary>
    public static JObject ToHashtable() => new(ToHashtableSimplify())
    {
        ["osver"] = GetOSVer(),
        ["cpu"] = GetCPU(),
        ["memory"] = GetMemory(),
        ["graph"] = GetGraph(),
        ["board"] = GetBoard(),
    };

    /// <summary>
    /// The system is sent as a number, unlike the name that GetOS returns: "Windows" gives 1 and
    /// "Linux" gives 3. Before the facts are gathered the name is not in the list, so IndexOf
    /// returns -1 and the number is 0.
    /// </summary>
    public static JObject ToHashtableSimplify() => new()
    {
        ["did"] = GetDid(),
        ["tz"] = GetTz(),
        ["lang"] = GetLang(),
        ["width"] = GetWidth(),
        ["height"] = GetHeight(),
        ["mac"] = GetMac(),
        ["host"] = GetHost(),
        ["battery"] = GetBattery(),
        ["model"] = GetModel(),
        ["os"] = Array.IndexOf(_systems, GetOS()) + 1,
        ["brand"] = GetBrand(),
        ["factory"] = GetFactory(),
    };

    /// <summary>
    /// A null pointer gives an empty text.
    /// </summary>
    public static string PtrToStringUtf8(nint pointer) => Marshal.PtrToStringUTF8(pointer) ?? "";

    /// <summary>0 without a window.</summary>
    public static int GetSystemResolution(int index) => Window.Current is not { } window ? 0 : index switch
    {
        SM_CXSCREEN => window.DisplaySize.Width,
        SM_CYSCREEN => window.DisplaySize.Height,
        SM_CYCAPTION => window.TitleHeight,
        SM_CXFULLSCREEN => window.UsableDisplaySize.Width,
        SM_CYFULLSCREEN => window.UsableDisplaySize.Height - window.TitleHeight,
        _ => 0,
    };

    /// <summary>
    /// Does nothing if no window has this handle.
    /// </summary>
    public static void SetWindowPos(nint window, int x, int y) => FlashWin.Find(window)?.MoveTo(x, y);

    /// <summary>
    /// Several commands share one state: 6 and 11 both minimise. Commands without a case of their
    /// own, such as SW_RESTORE, and unknown numbers show the window as normal. False if no window
    /// has this handle.
    /// </summary>
    public static bool ShowWindowEx(nint window, int command) => FlashWin.Find(window)?.Show(command switch
    {
        SW_HIDE => WindowState.Hidden,
        SW_SHOWMAXIMIZED => WindowState.Maximized,
        SW_SHOWMINIMIZED or SW_MINIMIZE or SW_SHOWMINNOACTIVE or SW_FORCEMINIMIZE => WindowState.Minimized,
        SW_SHOW or SW_SHOWNA => WindowState.Shown,
        _ => WindowState.Normal,
    }) ?? false;

    /// <summary>
    /// Without a window yet, the size is that of the screen. A system that is neither Windows nor
    /// macOS counts as Linux. The names come from _systems so that ToHashtableSimplify can find
    /// them there. Numbers are written in the invariant culture, so the player's regional settings
    /// do not change the text.
    /// </summary>
    private static Facts Gather(Device device) => new()
    {
        Did = device.UniqueId,
        Tz = TimeZoneInfo.Local.Id,
        Lang = device.Language.Name,
        Size = Window.Current?.DisplaySize ?? Application.Screen.Native,
        Mac = device.NetworkCardAddress,
        Host = device.Name,
        Battery = device.BatteryLevel.ToString(CultureInfo.InvariantCulture),
        Model = device.Model,
        OS = OperatingSystem.IsWindows() ? _systems[0] : OperatingSystem.IsMacOS() ? _systems[1] : _systems[2],
        OSVer = device.OperatingSystem,
        CPU = device.ProcessorType,
        Memory = device.MemoryMegabytes.ToString(CultureInfo.InvariantCulture),
        Graph = device.Graphics.Name,
        UserPath = Application.Folders.Persistent,
    };

    /// <summary>Never changes once made, so any thread may read it.</summary>
    private sealed class Facts
    {
        /// <summary>
        /// Until Gather has run, GetDid returns these 32 zeros rather than an empty text.
        /// </summary>
        public string Did = new('0', 32);
        public string Tz = "", Lang = "", Mac = "", Host = "", Battery = "", Model = "", OS = "", OSVer = "", CPU = "", Memory = "", Graph = "";
        public string UserPath = "";
        /// <summary>
        /// Zero by zero until gathered, so code that divides by the size must run after Init.
        /// </summary>
        public (int Width, int Height) Size;
    }
}
