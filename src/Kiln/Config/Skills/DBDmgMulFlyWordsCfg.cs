/*
 * Reads how one hit's damage is divided into several numbers, with separate ratios and delays for
 * direct hits and for bullets. GetMulFlyWordsCfg finds a record by id; Read parses the list cells
 * into floats and checks that the ratios and delays pair up by count.
 */
namespace zr;

/// <summary>How the damage of one hit is split into several numbers.</summary>
public class DBDmgMulFlyWordsCfg(string fileName, string tableName)
    : KeyedTableResource<uint, DBDmgMulFlyWordsCfg.MulFlyWordsCfg>(fileName, tableName, "id")
{
    /// <summary>One way to split damage. Delays are in seconds.</summary>
    public class MulFlyWordsCfg
    {
        public uint CfgId;
        public List<float>? MultiHitRatios;
        public List<float>? MultiHitDelayTimes;
        public List<float>? BulletMultiHitRatios;

        /// <summary>Delay and id of each bullet.</summary>
        public List<List<float>> BulletMultiHitDelayTimes = [];
    }

    public static DBDmgMulFlyWordsCfg? Instance => DBManager.Instance.GetDB<DBDmgMulFlyWordsCfg>();

    protected override bool RemembersMisses => false;

    public MulFlyWordsCfg? GetMulFlyWordsCfg(uint cfgId) => Find(cfgId);

    protected override MulFlyWordsCfg Read(TableCursor row)
    {
        var id = row.Uint("id");
        var settings = new MulFlyWordsCfg
        {
            CfgId = id,
            MultiHitRatios = ReadNumbers(row.Text("multi_hit_ratio")),
            MultiHitDelayTimes = ReadNumbers(row.Text("multi_hit_delay")),
            BulletMultiHitRatios = ReadNumbers(row.Text("multi_bullet_ratio")),
        };
        // Every number in a group is parsed as a float, the bullet id included.
        foreach (var group in DBTextResource.ParseArrayStringString(row.Text("multi_bullet_delay")))
            settings.BulletMultiHitDelayTimes.Add(group.ConvertAll(DBTextResource.ParseF));

        // A mismatch is only logged and the record is still returned, so users can meet lists of
        // unequal length. Three delays with two ratios are reported, as are delays without any
        // ratios; ratios without delays are not.
        if (settings.MultiHitDelayTimes != null && settings.MultiHitDelayTimes.Count != settings.MultiHitRatios?.Count)
            GameDebug.LogError($"多段伤害飘字配置出错: 配置{id} 多段伤害系数与延迟时间不匹配");
        if (settings.BulletMultiHitRatios != null && settings.BulletMultiHitRatios.Count != settings.BulletMultiHitDelayTimes.Count)
            GameDebug.LogError($"多段子弹伤害飘字配置出错: 配置{id}  多段子弹伤害系数与延迟时间不匹配");
        return settings;
    }

    /// <summary>
    /// Null, not an empty list, when the cell yields no tuple; the checks in Read depend on this to
    /// skip absent lists.
    /// </summary>
    private static List<float>? ReadNumbers(string cell) =>
        TextHelper.GetTupleFromString(cell)?.Select(DBTextResource.ParseF).ToList();
}
