using zr;

/// <summary>What attributes are worth, and the battle power that they add up to.</summary>
public class DBBattlePower(string fileName, string tableName)
    : KeyedTableResource<uint, DBBattlePower.BattlePowerInfo>(fileName, tableName, "id")
{
    /// <summary>How an attribute counts towards battle power; those of other kinds do not count.</summary>
    private enum Kind : uint
    {
        Base = 1,
        Rate = 2,
        Speed = 3,
        Flat = 4,
    }

    /// <summary>What an attribute is worth, and its texts.</summary>
    public class BattlePowerInfo
    {
        /// <summary>Kind and factor.</summary>
        public KeyValuePair<uint, float> val;

        /// <summary>How the value is shown: a number of <see cref="AttributeShowType"/>.</summary>
        public byte show_type;

        /// <summary>Text with a placeholder for the value.</summary>
        public string desc = "";

        public string tips_desc = "";

        /// <summary>The text without the placeholder; empty if the text has at most three characters.</summary>
        public string name = "";

        public float equip_val;
        public float equip_strength_val;
        public float equip_baptize_val;
    }

    public static DBBattlePower? Instance => DBManager.Instance.GetDB<DBBattlePower>();

    /// <summary>Adds up the battle power. Rates and speed, in ten-thousandths, raise the base attributes; flat attributes are added on top.</summary>
    public static ulong CalBattlePowerByAttrs(ActorAttribute? attr)
    {
        if (attr == null)
            return 0;

        float basis = 0, rate = 0, speed = 0, flat = 0;
        foreach (var attribute in attr.Values)
        {
            if (Instance?.GetBattlePowerInfo(attribute.Id) is not { } info)
                continue;

            var (kind, factor) = info.val;
            var value = (float)attribute.Value;
            switch ((Kind)kind)
            {
                case Kind.Base:
                    basis += factor * value;
                    break;
                case Kind.Rate:
                    rate += factor * value;
                    break;
                case Kind.Speed:
                    speed += factor * Saturate(value);
                    break;
                case Kind.Flat:
                    flat += factor * value;
                    break;
            }
        }
        return unchecked((ulong)(long)(flat + basis * (speed + (rate + 10000)) / 10000));
    }

    public BattlePowerInfo? GetBattlePowerInfo(uint uiKey) => Find(uiKey);

    public BattlePowerInfo? GetItemInfo(uint id) => Find(id);

    /// <summary>Uses a tag of its own, since it runs while other readers are in the middle of a row.</summary>
    protected override TableCursor? Query(uint id) => DBManager.Instance.ExecuteSqliteQueryToReader(
        FileName, TableName, $"SELECT * FROM {TableName} WHERE id = @1", (int)DBManager.CommandTag.TAG_3, id);

    protected override BattlePowerInfo Read(TableCursor row)
    {
        var val = row.Texts("val");
        var desc = row.Text("desc");
        return new BattlePowerInfo
        {
            val = val.Count < 2 ? default : new(DBTextResource.ParseUI(val[0]), DBTextResource.ParseF_s(val[1], 0)),
            show_type = row.Byte("show_type"),
            desc = desc,
            tips_desc = row.Text("tips_desc"),
            name = desc.Length > 3 ? desc.Replace("{0}", "") : "",
            equip_val = row.RawFloat("equip_val"),
            equip_strength_val = row.RawFloat("equip_strength_val"),
            equip_baptize_val = row.RawFloat("equip_baptize_val"),
        };
    }

    /// <summary>Each further point of speed is worth less; without the game constants, speed is worth nothing.</summary>
    private static float Saturate(float value)
    {
        var most = GameConstHelper.GetFloat("GAME_CF_SPEED1");
        var half = GameConstHelper.GetFloat("GAME_CF_SPEED2");
        var offset = GameConstHelper.GetFloat("GAME_CF_SPEED3");
        return half + value == 0 ? 0 : most * value / (half + value) - offset;
    }
}
