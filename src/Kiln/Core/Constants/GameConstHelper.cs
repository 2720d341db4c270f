using System.Globalization;
using Hearth;

namespace zr;

/// <summary>Constants that designers tune in the tables, by key; each is read once.</summary>
[ScriptVisible]
public static class GameConstHelper
{
    private static readonly Dictionary<string, string?> _cache = [];

    static GameConstHelper() => Kiln.Singletons.Register(_cache.Clear);

    /// <summary>Empty if the key is missing, which is logged once.</summary>
    public static string GetString(string key)
    {
        if (Find(key) is { } value)
            return value;

        GameDebug.LogError("Can not find game const value by key: " + key);
        return _cache[key] = "";
    }

    /// <summary>Whether a constant that a world may leave out is there and above 0.</summary>
    internal static bool IsOn(string key) => Parse<uint>(Find(key)) > 0;

    public static int GetInt(string key) => Parse<int>(GetString(key)) ?? 0;

    public static uint GetUint(string key) => Parse<uint>(GetString(key)) ?? 0;

    public static ushort GetShort(string key) => Parse<ushort>(GetString(key)) ?? 0;

    public static float GetFloat(string key) => Parse<float>(GetString(key)) ?? 0;

    /// <param name="usual">Replaces a constant that is 0 or missing.</param>
    public static uint GetUint(string key, uint usual) => GetUint(key) is not 0 and var value ? value : usual;

    /// <inheritdoc cref="GetUint(string, uint)"/>
    public static float GetFloat(string key, float usual) => GetFloat(key) is not 0 and var value ? value : usual;

    public static List<string> GetStringList(string key) => DBTextResource.ParseArrayString(GetString(key));

    public static string GetRandomStringInStringList(string key) => Any(GetStringList(key)) ?? "";

    /// <summary>Parses "[1,2,3]"; anything that is not a number is left out.</summary>
    public static List<uint> GetUintList(string key) => Numbers<uint>(key, '[', ']', ',');

    public static List<float> GetFloatList(string key) => Numbers<float>(key, '[', ']', ',');

    /// <summary>Parses "{1,2,3}".</summary>
    public static List<uint> GetUintListByBrace(string key) => Numbers<uint>(key, '{', '}', ',');

    public static uint GetRandomUintInStringList(string key) => Any(GetUintList(key));

    private static string? Find(string key)
    {
        if (!_cache.TryGetValue(key, out var value))
            _cache[key] = value = DBManager.Instance.QuerySqliteField<string>(GlobalConfig.DBFile, "ub_game", "name", key, "cvalue").FirstOrDefault();
        return value;
    }

    private static T? Any<T>(List<T> list) => list.Count == 0 ? default : list[Application.Random.Range(0, list.Count)];

    private static List<T> Numbers<T>(string key, params char[] separators) where T : struct, ISpanParsable<T>
    {
        var numbers = new List<T>();
        foreach (var part in GetString(key).Split(separators))
        {
            if (Parse<T>(part) is { } number)
                numbers.Add(number);
        }

        return numbers;
    }

    private static T? Parse<T>(string? text) where T : struct, ISpanParsable<T> =>
        T.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;
}
