namespace zr;

/// <summary>How the damage of one hit is told in several numbers.</summary>
public class DBDmgMulFlyWordsCfg(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>One way of splitting; lists are null where the table says nothing. Seconds.</summary>
    public class MulFlyWordsCfg
    {
        public uint CfgId;
        public List<float>? MultiHitRatios;
        public List<float>? MultiHitDelayTimes;
        public List<float>? BulletMultiHitRatios;

        /// <summary>Per bullet its delay and its id.</summary>
        public List<List<float>> BulletMultiHitDelayTimes = [];
    }

    private readonly Dictionary<uint, MulFlyWordsCfg> _settings = [];

    public static DBDmgMulFlyWordsCfg? Instance => DBManager.Instance.GetDB<DBDmgMulFlyWordsCfg>();

    public override void Load() => IsLoaded = true;

    /// <summary>An id without a row is asked for again each time.</summary>
    public MulFlyWordsCfg? GetMulFlyWordsCfg(uint cfgId)
    {
        if (_settings.TryGetValue(cfgId, out var settings))
            return settings;

        using var row = Select("id = @1", cfgId);
        return row != null && row.Read() ? _settings[cfgId] = ReadRow(row, cfgId) : null;
    }

    private static MulFlyWordsCfg ReadRow(TableCursor row, uint id)
    {
        var settings = new MulFlyWordsCfg
        {
            CfgId = id,
            MultiHitRatios = ReadNumbers(row.Text("multi_hit_ratio")),
            MultiHitDelayTimes = ReadNumbers(row.Text("multi_hit_delay")),
            BulletMultiHitRatios = ReadNumbers(row.Text("multi_bullet_ratio")),
        };
        foreach (var group in DBTextResource.ParseArrayStringString(row.Text("multi_bullet_delay")))
            settings.BulletMultiHitDelayTimes.Add(group.ConvertAll(DBTextResource.ParseF));

        if (settings.MultiHitDelayTimes != null && settings.MultiHitDelayTimes.Count != settings.MultiHitRatios?.Count)
            GameDebug.LogError($"多段伤害飘字配置出错: 配置{id} 多段伤害系数与延迟时间不匹配");
        if (settings.BulletMultiHitRatios != null && settings.BulletMultiHitRatios.Count != settings.BulletMultiHitDelayTimes.Count)
            GameDebug.LogError($"多段子弹伤害飘字配置出错: 配置{id}  多段子弹伤害系数与延迟时间不匹配");
        return settings;
    }

    private static List<float>? ReadNumbers(string cell) =>
        TextHelper.GetTupleFromString(cell)?.Select(DBTextResource.ParseF).ToList();
}
