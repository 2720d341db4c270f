using Kiln;

namespace zr;

/// <summary>Game constants of the table "ub_game" by key, read once each.</summary>
public static class GameConstHelper
{
    private static readonly Dictionary<string, string> _values = [];

    static GameConstHelper() => Singletons.Register(_values.Clear);

    /// <summary>Empty for a key without a row, which is logged once.</summary>
    public static string GetString(string key)
    {
        if (_values.TryGetValue(key, out var value))
            return value;

        var found = DBManager.Instance.QuerySqliteField<string>(GlobalConfig.DBFile, "ub_game", "name", key, "cvalue");
        if (found.Count == 0)
            GameDebug.LogError("Can not find game const value by key: " + key);
        return _values[key] = found.Count > 0 ? found[0] : "";
    }

    public static int GetInt(string key) => DBTextResource.ParseI(GetString(key));

    public static uint GetUint(string key) => DBTextResource.ParseUI(GetString(key));

    public static ushort GetShort(string key) => DBTextResource.ParseUS_s(GetString(key), 0);

    public static float GetFloat(string key) => DBTextResource.ParseF_s(GetString(key), 0);

    public static List<string> GetStringList(string key) => DBTextResource.ParseArrayString(GetString(key));
}
