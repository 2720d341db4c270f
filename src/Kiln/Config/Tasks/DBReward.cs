using System.Globalization;
using Hearth;

namespace zr;

/// <summary>Goods of the rewards that the server grants.</summary>
[Hearth.ScriptVisible]
public class DBReward(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>One kind of goods in a reward.</summary>
    [ScriptVisible]
    public class RewardInfo
    {
        public uint mItemID;
        public uint mGID;
        public long mFixedNum;
        public long mNum;

        /// <summary>Vocation that gets the goods; 0 for all.</summary>
        public byte mVocation;

        /// <summary>1 when the number grows with the player's level.</summary>
        public byte mEffectByLevel;

        public uint mIsBind;
        public List<uint> mLvLimit = [];
        public uint mOpenSysId;
        public bool mShowColorEffect2;

        public RewardInfo()
        {
        }

        public RewardInfo(RewardInfo other)
        {
            mItemID = other.mItemID;
            mGID = other.mGID;
            mFixedNum = other.mFixedNum;
            mNum = other.mNum;
            mVocation = other.mVocation;
            mEffectByLevel = other.mEffectByLevel;
            mIsBind = other.mIsBind;
            mLvLimit = other.mLvLimit;
            mOpenSysId = other.mOpenSysId;
            mShowColorEffect2 = other.mShowColorEffect2;
        }
    }

    private readonly Dictionary<uint, List<RewardInfo>> _rewards = [];

    public static DBReward? Instance => DBManager.Instance.GetDB<DBReward>();

    public override void Load() => IsLoaded = true;

    public override void Unload() => _rewards.Clear();

    /// <summary>Goods for the local player's vocation. The entries are shared: a caller that changes one changes it for all.</summary>
    public List<RewardInfo> GetRewardItemList(uint rewardId)
    {
        if (!_rewards.TryGetValue(rewardId, out var entries))
            _rewards.Add(rewardId, entries = ReadReward(rewardId));

        var vocation = LocalPlayerManager.Instance.LocalActorAttribute.Vocation;
        return entries.FindAll(entry => entry.mVocation == 0 || entry.mVocation == vocation);
    }

    private List<RewardInfo> ReadReward(uint id)
    {
        var entries = new List<RewardInfo>();
        using var rows = Select("cid = @1", id);
        while (rows != null && rows.Read())
        {
            var number = ReadNumber(rows.Text("num"));
            entries.Add(new RewardInfo
            {
                mItemID = rows.Uint("item_id"),
                mGID = rows.Uint("gid"),
                mFixedNum = number,
                mNum = number,
                mVocation = rows.Byte("race"),
                mEffectByLevel = rows.Byte("is_lv_eff"),
                mIsBind = rows.Uint("is_bind"),
                mLvLimit = rows.Uints("lv_limit"),
                mOpenSysId = rows.Uint("sys_open"),
                mShowColorEffect2 = rows.IsSet("show_color_effect2"),
            });
        }
        return entries;
    }

    /// <summary>Reads a number, or the first one of a list.</summary>
    private static long ReadNumber(string cell)
    {
        if (long.TryParse(cell, CultureInfo.InvariantCulture, out var number))
            return number;
        return DBTextResource.ParseArrayLong(cell, ",") is [var first, ..] ? first : 0;
    }
}
