/*
 * Holds one row of the instance table as plain data. DBInstance.Read fills most fields straight
 * from their columns, then sets the team size and the type numbers, which it has to work out from
 * text cells. Lists and dictionaries start empty, so a record can be walked without null checks,
 * except for the recommended attributes.
 */
using System.Numerics;
using Hearth;

namespace zr;

public partial class DBInstance
{
    /// <summary>An instance: who may enter, what it gives, how it runs.</summary>
    [ScriptVisible]
    public class InstanceInfo
    {
        public uint mId;
        public int mMaxTime;
        public Dictionary<uint, uint> mNeedGoods = [];
        public List<List<uint>> mDyNeedGoods = [];
        public ushort mNeedLv;
        public ushort mLvUpLimit;

        /// <summary>Null if no attributes are recommended.</summary>
        public Dictionary<uint, uint>? mRecommendAttrs;

        public bool mSingleEnter;
        /// <summary>
        /// Both bounds come from one cell. A minimum of 0 stands for no lower bound, as for an
        /// empty cell.
        /// </summary>
        public ushort mMinMemberCount;
        public ushort mMaxMemberCount;
        public string mName = "";
        /// <summary>
        /// The table holds names. This number and the subtype come from a script call and are 0 if
        /// it gives no usable answer.
        /// </summary>
        public uint mWarType;
        public uint mWarSubType;
        public string mDesc = "";

        /// <summary>Ids of the stages; the level file of the first describes the instance.</summary>
        public List<uint> mStages = [];

        public int mPKType;
        public ushort mReviveTimes;
        public ushort mReadyCountDown;
        public uint mResultCountDown;
        public bool mIsShowMark;
        public List<uint> mRewardIds = [];
        public List<uint> mShowRewardIds = [];
        public bool mIsReloadSceneWhenTheSame;
        public bool mIsAutoFight;
        public bool mIsEndAutoFight;
        public bool mCanNotRide;
        public bool mIsCanOpenMiniMap;
        public uint mNeedTaskId;
        public uint mNeedTransferLv;
        public uint mPlanesInstanceId;
        public uint mStartTimeline;
        public uint mGuardedNpcId;
        public bool mShowBossAssistant;
        public bool mForceHideHelpTag;
        public bool mForbidJumpOutAnimationOut;
        public bool mForbidWaterWaveEffect;
        public Dictionary<uint, uint> mSweepCosts = [];
        public Vector2 mSweepLimit;
        public bool mIsCanSendPosition;
        public uint mMergeLevel;
        public Dictionary<uint, uint> mMergeConsume = [];
        public uint mResultType;
        public uint mPlotID;
        public List<uint> mExtraSkillList = [];
        public int mCameraConfig;

        /// <summary>
        /// Builds a new list at each call, so callers may change it. The rewards come first and
        /// duplicates stay: [1,2] and [2,3] give [1,2,2,3].
        /// </summary>
        public List<uint> GetShowRewardIds() => [.. mRewardIds, .. mShowRewardIds];
    }
}
