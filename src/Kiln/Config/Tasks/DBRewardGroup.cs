/*
 * Links a reward group to its reward and works out whether that reward gives experience or coins,
 * and how much at a player level. The kind is found on first use of IsExpReward or IsCoinReward,
 * through the goods in DBReward, and is then stored in the group. GetExpOrCoinNum only reads the
 * stored result, so one of those properties or InitRewardType must be used before it.
 */
namespace zr;

/// <summary>Reward groups, and how much experience or how many coins they give at a level.</summary>
[Hearth.ScriptVisible]
public class DBRewardGroup(string fileName, string tableName)
    : KeyedTableResource<uint, DBRewardGroup.DBRewardGroupInfo>(fileName, tableName, "id")
{
    /// <summary>
    /// Both constants are compared with the gid of the reward's goods.
    /// </summary>
    private const uint CoinGoods = 12;
    private const uint ExperienceGoods = 10001;

    /// <summary>A reward group. Its kind is determined once, for the vocation at that moment.</summary>
    [Hearth.ScriptVisible]
    public class DBRewardGroupInfo
    {
        public uint Id;
        public uint RewardId;
        public bool m_isInitRewardType;
        public bool m_isExpReward;
        public bool m_isCoinReward;
        public long ExpOrCoinRewardNum;
        public bool IsLvEffect;

        public bool IsExpReward
        {
            get
            {
                InitRewardType();
                return m_isExpReward;
            }
        }

        public bool IsCoinReward
        {
            get
            {
                InitRewardType();
                return m_isCoinReward;
            }
        }

        public void InitRewardType()
        {
            if (m_isInitRewardType)
                return;

            // Set before the lookup, so a group with neither coins nor experience is not searched
            // again. The outcome stays even if the reward table was unavailable.
            m_isInitRewardType = true;
            // The list is already filtered by the local player's vocation. The first match
            // decides, so a group is either coins or experience, not both.
            var goods = DBManager.Instance.GetDB<DBReward>()?.GetRewardItemList(RewardId)
                .Find(entry => entry.mGID is CoinGoods or ExperienceGoods);
            if (goods == null)
                return;

            m_isCoinReward = goods.mGID == CoinGoods;
            m_isExpReward = goods.mGID == ExperienceGoods;
            ExpOrCoinRewardNum = goods.mNum;
            IsLvEffect = goods.mEffectByLevel == 1;
        }

        /// <summary>0 until the reward's kind has been determined.</summary>
        public long GetExpOrCoinNum(uint player_lv)
        {
            if (!m_isExpReward && !m_isCoinReward)
                return 0;
            if (!IsLvEffect)
                return ExpOrCoinRewardNum;

            // Amounts that grow with level are multiplied by the level's factor; a level without
            // factors gives 0.
            var factors = DBManager.Instance.GetDB<DBLvEfficiency>()?.GetOneDBLvEfficiencyInfo(player_lv);
            if (factors == null)
                return 0;
            // Rounds up: 101 with a factor of 0.5 is 50.5 and gives 51.
            return (long)MathF.Ceiling(ExpOrCoinRewardNum * (m_isExpReward ? factors.Exp : factors.Coin));
        }
    }

    /// <summary>Null for id 0, even if the table has it.</summary>
    public DBRewardGroupInfo? GetOneDBRewardGroupInfo(uint id) => id == 0 ? null : Find(id);

    protected override DBRewardGroupInfo Read(TableCursor row) => new() { Id = row.Uint("id"), RewardId = row.RawUint("reward_id") };
}
