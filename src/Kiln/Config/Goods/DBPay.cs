using Hearth;

namespace zr;

/// <summary>Items sold for real money, by the publisher's channel.</summary>
[ScriptVisible]
public class DBPay(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>The channel whose items are sold where a channel has no list of its own.</summary>
    private const string AnyChannel = "undefined";

    /// <summary>An item on offer.</summary>
    [ScriptVisible]
    public class PayItemInfo : IComparable<PayItemInfo>
    {
        public uint Id;
        public string Channel = "";

        /// <summary>The price.</summary>
        public float RmbLow;

        public uint Diamond;

        /// <summary>Goods of a limited offer; 0 for none.</summary>
        public uint LimitGID;

        /// <summary>Numbers of the goods that come with the item, by goods id; null if there are none.</summary>
        public Dictionary<uint, uint>? TreasureGID;

        public uint LimitTimes;
        public uint BonusFirstType;
        public uint BonusFirst;
        public uint BonusOther;
        public uint BonusOtherType;
        public string Icon = "";
        public uint SortId;
        public bool IsShow;
        public string BluePrice = "";

        /// <summary>Limited offers first.</summary>
        public int CompareTo(PayItemInfo? other)
        {
            if (other == null)
                return -1;
            return LimitGID != other.LimitGID ? other.LimitGID.CompareTo(LimitGID) : SortId.CompareTo(other.SortId);
        }
    }

    private readonly Dictionary<string, List<PayItemInfo>> _channels = [];

    /// <summary>The shown items of the channel that published this client, in order.</summary>
    public List<PayItemInfo> PayItemList
    {
        get
        {
            var items = _channels.GetValueOrDefault(PQOSManager.getOSBridge().getSDKName()) ?? _channels.GetValueOrDefault(AnyChannel);
            return items == null ? [] : items.Where(item => item.IsShow).Order().ToList();
        }
    }

    public override void Unload() => _channels.Clear();

    protected override void AddRow(TableCursor row)
    {
        var item = ReadRow(row);
        _channels.GetOrNew(item.Channel).Add(item);
    }

    private static PayItemInfo ReadRow(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        Channel = row.Text("channel"),
        RmbLow = ReadPrice(row),
        Diamond = row.Uint("diamond"),
        LimitGID = row.Uint("gid"),
        TreasureGID = ReadGoods(row.Text("good_ids"), row.Text("good_num")),
        LimitTimes = row.Uint("limit_times"),
        BonusFirstType = row.Uint("bonus_first_type"),
        BonusFirst = row.Uint("bonus_first"),
        BonusOther = row.Uint("bonus_other"),
        BonusOtherType = row.Uint("bonus_other_type"),
        Icon = row.Text("icon"),
        SortId = row.Uint("sort_id"),
        IsShow = row.Flag("is_show"),
        BluePrice = row.Text("blue_price"),
    };

    /// <summary>0 unless the column holds texts or floats.</summary>
    private static float ReadPrice(TableCursor row)
    {
        var ordinal = row.GetOrdinal("rmb_low");
        var type = ordinal < 0 ? null : row.GetFieldType(ordinal);
        return type == typeof(string) || type == typeof(float) ? row.Float("rmb_low") : 0;
    }

    /// <summary>Missing numbers count as 1.</summary>
    private static Dictionary<uint, uint>? ReadGoods(string ids, string numbers)
    {
        if (TextHelper.GetListFromString(ids) is not { } goods || TextHelper.GetListFromString(numbers) is not { } counts)
            return null;

        var result = new Dictionary<uint, uint>();
        for (var i = 0; i < goods.Length; i++)
            result[DBTextResource.ParseUI(goods[i])] = i < counts.Length ? DBTextResource.ParseUI(counts[i]) : 1;
        return result;
    }
}
