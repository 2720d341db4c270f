using System.Globalization;
using Hearth;

namespace zr;

/// <summary>Goods of the rewards that the server grants.</summary>
[Hearth.ScriptVisible]
public class DBReward(string fileName, string tableName)
    : KeyedTableResource<uint, List<DBReward.RewardInfo>>(fileName, tableName, "cid")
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

    public static DBReward? Instance => DBManager.Instance.GetDB<DBReward>();

    /// <summary>Goods for the local player's vocation. The entries are shared: a caller that changes one changes it for all.</summary>
    public List<RewardInfo> GetRewardItemList(uint rewardId)
    {
        var vocation = LocalPlayerManager.Instance.LocalActorAttribute.Vocation;
        return Find(rewardId)?.FindAll(entry => entry.mVocation == 0 || entry.mVocation == vocation) ?? [];
    }

    protected override List<RewardInfo> Read(TableCursor row)
    {
        var entries = new List<RewardInfo>();
        do
        {
            var number = ReadNumber(row.Text("num"));
            entries.Add(new RewardInfo
            {
                mItemID = row.Uint("item_id"),
                mGID = row.Uint("gid"),
                mFixedNum = number,
                mNum = number,
                mVocation = row.Byte("race"),
                mEffectByLevel = row.Byte("is_lv_eff"),
                mIsBind = row.Uint("is_bind"),
                mLvLimit = row.Uints("lv_limit"),
                mOpenSysId = row.Uint("sys_open"),
                mShowColorEffect2 = row.IsSet("show_color_effect2"),
            });
        }
        while (row.Read());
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
