using System.Reflection;
using zr;

namespace Sample.Tests.Tables;

/// <summary>Makes readers that load rows on demand read all rows of their tables.</summary>
internal static class EveryRow
{
    /// <summary>The key column and the query of readers that have a query of their own.</summary>
    private static readonly Dictionary<Type, (string Key, Action<string> Ask)> _questions = new()
    {
        [typeof(DBActor)] = ("id", id => Get<DBActor>().GetData(id)),
        [typeof(DBConstText)] = ("id", id => Get<DBConstText>().Text(id)),
        [typeof(DBDmgMulFlyWordsCfg)] = ("id", id => Get<DBDmgMulFlyWordsCfg>().GetMulFlyWordsCfg(uint.Parse(id))),
        [typeof(DBGrowSkin)] = ("type", type => Get<DBGrowSkin>().GetSortItemArray(uint.Parse(type))),
        [typeof(DBMercenaryData)] = ("id", id => Get<DBMercenaryData>().GetMercenaryInfo(uint.Parse(id))),
        [typeof(DBMercenaryShape)] = ("id", id => Get<DBMercenaryShape>().GetMercenaryShapeInfos(uint.Parse(id))),
        [typeof(DBPetStep)] = ("id", id => Get<DBPetStep>().GetOneInfo(uint.Parse(id), 1)),
        [typeof(DBReward)] = ("cid", id => Get<DBReward>().GetRewardItemList(uint.Parse(id))),
        [typeof(DBTask)] = ("id", id => Get<DBTask>().GetTaskDefine(uint.Parse(id))),
        [typeof(DBUIManager)] = ("name", name => Get<DBUIManager>().GetData(name)),
    };

    /// <returns>Number of rows read.</returns>
    public static int Read()
    {
        // Instances ask the scripts, which are not part of the tables.
        LuaScriptMgr.Instance.DoString("function InstanceHelper_ConvertWarType() return 3, 1 end", "test");
        var count = 0;
        foreach (var type in typeof(DBManager).Assembly.GetTypes())
        {
            if (!type.IsSubclassOf(typeof(DBSqliteTableResource)) || DBManager.Instance.GetDB(type.Name) is not DBSqliteTableResource reader)
                continue;
            if (_questions.TryGetValue(type, out var question))
                count += Ask(reader, question.Key, question.Ask);
            else if (IsKeyed(type))
                count += ReadRows(reader);
        }
        return count;
    }

    private static int Ask(DBSqliteTableResource reader, string key, Action<string> ask)
    {
        var rows = DBManager.Instance.QuerySqliteTable<string>(reader.FileName, reader.TableName);
        foreach (var row in rows)
            ask(row[key]);
        return rows.Count;
    }

    /// <summary>Keys may be of any type, so each row is passed directly to the method that reads it.</summary>
    private static int ReadRows(DBSqliteTableResource reader)
    {
        var read = reader.GetType().GetMethod("Read", BindingFlags.NonPublic | BindingFlags.Instance, [typeof(TableCursor)])!;
        using var rows = DBManager.Instance.ExecuteSqliteQueryToReader(
            reader.FileName, reader.TableName, $"SELECT * FROM {reader.TableName}", (int)DBManager.CommandTag.TAG_3);
        var count = 0;
        for (; rows != null && rows.Read(); count++)
            read.Invoke(reader, [rows]);
        return count;
    }

    private static bool IsKeyed(Type type) =>
        type.BaseType is { IsGenericType: true } parent && parent.GetGenericTypeDefinition() == typeof(KeyedTableResource<,>);

    private static T Get<T>() where T : DBManager.DBBase => DBManager.Instance.GetDB<T>()!;
}
