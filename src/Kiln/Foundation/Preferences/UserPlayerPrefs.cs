using System.Globalization;
using Hearth;
using Kiln;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace zr;

/// <summary>Small settings of the player: a JSON object of texts in the resource folder, written only on Save.</summary>
[ScriptVisible]
public class UserPlayerPrefs
{
    public const string DEFAULT_FILE = "playerprefs";

    private static UserPlayerPrefs? _instance;

    /// <summary>All instances of one file share its table.</summary>
    private static readonly Dictionary<string, JObject> _tables = [];

    private string _path = "";

    static UserPlayerPrefs() => Singletons.Register(Forget);

    public static UserPlayerPrefs Instance => _instance ??= new UserPlayerPrefs();

    public static UserPlayerPrefs GetInstance() => Instance;

    private JObject Table => _tables[_path];

    public bool Init() => Init(DEFAULT_FILE);

    /// <summary>Reads the file, dropping unsaved values. False if it is damaged, unreadable or outside the folder; it then counts as empty.</summary>
    public bool Init(string filename)
    {
        var folder = PQOSManager.getOSBridge().getGameResPath();
        _path = SafePath.Below(folder, filename + ".json") ?? "";
        var table = ReadTable();
        _tables[_path] = table ?? [];
        if (table == null)
            GameDebug.LogError($"Get PlayerPrefs error!!! filePath: {folder}{filename}.json");
        return table != null;
    }

    public bool Contain(string key) => Table.ContainsKey(key);

    public int GetInt(string key, int default_val) =>
        int.TryParse(GetString(key, null), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : default_val;

    public float GetFloat(string key, float default_val) =>
        float.TryParse(GetString(key, null), CultureInfo.InvariantCulture, out var value) ? value : default_val;

    public string? GetString(string key, string? default_val) =>
        Table.TryGetValue(key, out var value) ? value.Type == JTokenType.String ? (string?)value : null : default_val;

    /// <summary>Kept with seven digits: a longer integer is rounded and reads back as the default.</summary>
    public void SetInt(string key, float val) => SetFloat(key, val);

    public void SetFloat(string key, float val) => SetString(key, val.ToString("G7", CultureInfo.InvariantCulture));

    public void SetString(string key, string? val) => Table[key] = val;

    /// <summary>Only logs a failure, for instance because the disk is full: the values stay in memory.</summary>
    public void Save()
    {
        if (_path.Length == 0)
            return;
        try
        {
            SafeFile.WriteAllText(_path, Table.ToString(Formatting.Indented));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            GameDebug.LogError($"{_path} cannot be saved: {failure.Message}");
        }
    }

    /// <summary>Forgets all values, but leaves the file as it is until the next <see cref="Save"/>.</summary>
    internal void Clear() => Table.RemoveAll();

    private JObject? ReadTable()
    {
        if (_path.Length == 0)
            return null;
        if (!File.Exists(_path))
            return [];

        string text;
        try
        {
            text = File.ReadAllText(_path);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            GameDebug.LogError($"{_path} cannot be read: {failure.Message}");
            // Perhaps another program only holds the file for a moment. Without a path, nothing is saved over it.
            _path = "";
            return null;
        }

        var table = JsonText.ParseObject(text);
        if (table == null)
            Guard.Run(() => File.Copy(_path, _path + ".damaged", overwrite: true));
        return table;
    }

    private static void Forget()
    {
        _instance = null;
        _tables.Clear();
    }
}
