/*
 * Answers queries for looks by kind and id, by sort order, by next growth level and by the goods
 * that unlock them. Load only marks the table as loaded; the first query goes through
 * CheckAndLoad, which selects the whole table, has AddRow file each row and Finish sort the lists.
 * The three collections are keyed by GrowType and share the same look objects. A new query method
 * must call CheckAndLoad first, or it may find them empty.
 */
using Hearth;

namespace zr;

/// <summary>Looks of everything that grows; the table is read on first use.</summary>
[ScriptVisible]
public partial class DBGrowSkin(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    private readonly OrderedDictionary<uint, OrderedDictionary<uint, DBGrowSkinItem>> _skins = [];
    private readonly Dictionary<uint, List<DBGrowSkinItem>> _sorted = [];

    /// <summary>Looks unlocked by opening the function or by growing, in the order in which they come.</summary>
    private readonly Dictionary<uint, List<DBGrowSkinItem>> _byDegree = [];

    private bool _isRead;

    public override void Load() => IsLoaded = true;

    public override void Unload()
    {
        // With the flag reset, the next query reads the table again into the emptied collections.
        _isRead = false;
        _skins.Clear();
        _sorted.Clear();
        _byDegree.Clear();
    }

    public void CheckAndLoad()
    {
        if (_isRead)
            return;

        using var rows = Select("");
        ParseData(rows);
        _isRead = true;
    }

    public DBGrowSkinItem? GetOneItem(uint grow_type, uint id)
    {
        CheckAndLoad();
        return _skins.TryGetValue(grow_type, out var skins) && skins.TryGetValue(id, out var skin) ? skin : null;
    }

    public List<DBGrowSkinItem>? GetSortItemArray(uint grow_type)
    {
        CheckAndLoad();
        return _sorted.GetValueOrDefault(grow_type);
    }

    /// <summary>The next look that a growth level will bring.</summary>
    public DBGrowSkinItem? GetNextDegreeItem(uint grow_type, uint cur_grow_level)
    {
        CheckAndLoad();
        // The list is sorted by level, so the first hit is the nearest: with levels 0, 3 and 5 and
        // a current level of 3, the look of level 5 is found. Beyond the last level, or for an
        // unknown kind, the result is null.
        return _byDegree.GetValueOrDefault(grow_type)?.Find(skin => skin.UnlockGrowLevel > cur_grow_level);
    }

    /// <summary>The first look that these goods unlock.</summary>
    public DBGrowSkinItem? GetOneSkinInfoByGoodsId(uint goods_id)
    {
        CheckAndLoad();
        // Looks that cost no goods have a null array; comparing with true turns that null into no
        // match.
        return _skins.Values.SelectMany(skins => skins.Values).FirstOrDefault(
            skin => skin.UnLockGoodsConditionArray?.Exists(goods => goods.goods_id == goods_id) == true);
    }

    protected override void AddRow(TableCursor row)
    {
        var skin = ReadRow(row);
        ReadUnlock(row, skin);
        Add(skin);
    }

    protected override void Finish()
    {
        // Id breaks ties, because List.Sort does not keep the order of equal elements.
        foreach (var skins in _sorted.Values)
            skins.Sort((a, b) => (a.SortId, a.Id).CompareTo((b.SortId, b.Id)));
        foreach (var skins in _byDegree.Values)
            skins.Sort((a, b) => (a.UnlockGrowLevel, a.Id).CompareTo((b.UnlockGrowLevel, b.Id)));
    }

    private void Add(DBGrowSkinItem skin)
    {
        if (!_skins.TryGetValue(skin.GrowType, out var skins))
        {
            // The kind is added to all three collections together, so the indexers below find its
            // lists.
            _skins.Add(skin.GrowType, skins = []);
            _sorted.Add(skin.GrowType, []);
            _byDegree.Add(skin.GrowType, []);
        }
        skins[skin.Id] = skin;
        _sorted[skin.GrowType].Add(skin);
        if (skin.UnlockType is SkinUnLockType.WhenOpenFunc or SkinUnLockType.GrowLevel)
            _byDegree[skin.GrowType].Add(skin);
    }

    private static void ReadUnlock(TableCursor row, DBGrowSkinItem skin)
    {
        if (skin.UnlockType == SkinUnLockType.GrowLevel)
            skin.UnlockGrowLevel = row.Uint("unlock_condition");
        if (skin.UnlockType != SkinUnLockType.CostGoods)
            return;

        // Created before the groups are checked, so a look that costs goods has a list even if no
        // group is valid.
        skin.UnLockGoodsConditionArray = [];
        foreach (var group in row.Groups("unlock_condition"))
        {
            // A group of 1001 and 5 asks for 5 of goods 1001. Numbers after the second are
            // ignored.
            if (group.Count >= 2)
                skin.UnLockGoodsConditionArray.Add(new DBPet.UnLockGoodsCondition { goods_id = group[0], goods_num = group[1] });
            else
                GameDebug.LogError($"There is error unlock_condition (id = {skin.Id}) in data_grow_skin");
        }
    }
}
