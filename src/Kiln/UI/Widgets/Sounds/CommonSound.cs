using System.Text;
using Hearth;

/// <summary>A silent substitute for the sounds of controls, used until the game has started.</summary>
public class CommonSound
{
    private static readonly byte[] _mark = [0xEF, 0xBB, 0xBF];

    private static CommonSound? _instance;

    static CommonSound() => Kiln.Singletons.Register(() => _instance = null);

    public static CommonSound Instance => _instance ??= new CommonSound();

    public bool m_Init { get; private set; }

    public void Init() => m_Init = true;

    public object? GetTable(string path) => null;

    /// <summary>Decodes a text without its byte-order mark.</summary>
    public static string BytesToUtf8(byte[] data) =>
        Encoding.UTF8.GetString(data.AsSpan().StartsWith(_mark) ? data.AsSpan(_mark.Length) : data);

    public void OnSelectUI(Selectable select_ui, string sprite_name, string check_sprite_name) => Init();
}
