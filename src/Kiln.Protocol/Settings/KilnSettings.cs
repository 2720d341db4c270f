using System.Text;
using Newtonsoft.Json;

namespace Kiln.Protocol;

/// <summary>The one settings record that client, sample server and packer share, read from settings.json.</summary>
/// <remarks>Each topic has a section class in a file of its own. Keys and passwords have no default in code.</remarks>
public sealed class KilnSettings
{
    public const string FileName = "settings.json";

    /// <summary>The settings of this process. The program loads them first; tests set their own.</summary>
    public static KilnSettings Current { get; set; } = new();

    public WireSettings Wire { get; set; } = new();

    public TableSettings Tables { get; set; } = new();

    public ScriptSettings Scripts { get; set; } = new();

    public PlatformSettings Platform { get; set; } = new();

    public PcSettings Pc { get; set; } = new();

    public ControlServerSettings ControlServer { get; set; } = new();

    public ChatSettings Chat { get; set; } = new();

    public SessionSettings Session { get; set; } = new();

    public ServerSettings Server { get; set; } = new();

    public DeveloperSettings Developer { get; set; } = new();

    /// <exception cref="InvalidDataException">The file does not read as settings, or a value in it cannot work.</exception>
    public static KilnSettings Load(string path)
    {
        try
        {
            var settings = JsonConvert.DeserializeObject<KilnSettings>(File.ReadAllText(path))
                ?? throw new InvalidDataException($"{path} holds no settings");
            return settings.FindMistake() is { } mistake ? throw new InvalidDataException($"{path}: {mistake}") : settings;
        }
        catch (JsonException failure)
        {
            throw new InvalidDataException($"{path} does not read as settings: {failure.Message}", failure);
        }
    }

    /// <summary>Finds the first value with which nothing can work, and names its key.</summary>
    private string? FindMistake()
    {
        if (Array.Find(typeof(KilnSettings).GetProperties(), section => section.GetValue(this) is null) is { } empty)
            return $"{empty.Name} must not be null";
        return Key("Wire.ScrambleKey", Wire.ScrambleKey, 8)
            ?? (ControlServer.EncipherUrls ? Key("ControlServer.UrlKey", ControlServer.UrlKey, 16) : null)
            ?? Port("Server.WebPort", Server.WebPort)
            ?? Port("Server.MainPort", Server.MainPort)
            ?? Port("Server.MapPort", Server.MapPort);

        static string? Key(string name, string? value, int length) =>
            value?.Length == length && Ascii.IsValid(value) ? null : $"{name} must have {length} ASCII characters";

        static string? Port(string name, int value) => value is >= 0 and <= ushort.MaxValue ? null : $"{name} must be 0 to {ushort.MaxValue}";
    }
}
