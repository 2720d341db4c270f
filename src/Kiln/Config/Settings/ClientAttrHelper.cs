/*
 * Looks up columns of a client attribute in data_client_attr, by macro name or by id, with a
 * DBManager query on each call and no state of its own. The lookups by macro all go through
 * GetString, so an unknown macro is logged there and ParseUI then receives an empty text.
 */
namespace zr;

/// <summary>Ids and value types of client attributes by macro name.</summary>
public static class ClientAttrHelper
{
    private const string TableName = "data_client_attr";

    /// <summary>A column of an attribute; empty for an unknown attribute.</summary>
    public static string GetString(string key, string str)
    {
        var values = DBManager.Instance.QuerySqliteField<string>(GlobalConfig.DBFile, TableName, "macro", key, str);
        if (values.Count > 0)
            return values[0];

        GameDebug.LogError("Can not find game const value by key: " + key);
        return "";
    }

    public static uint GetID(string key) => DBTextResource.ParseUI(GetString(key, "id"));

    public static uint GetValueType(string key) => DBTextResource.ParseUI(GetString(key, "val_type"));

    /// <summary>
    /// Queries by id itself, so an unknown id is logged and gives 0 without any parsing.
    /// </summary>
    public static uint GetValueType(uint id)
    {
        var values = DBManager.Instance.QuerySqliteField<string>(GlobalConfig.DBFile, TableName, "id", id, "val_type");
        if (values.Count > 0)
            return DBTextResource.ParseUI(values[0]);

        GameDebug.LogError("Can not find game const value by id: " + id);
        return 0;
    }
}
