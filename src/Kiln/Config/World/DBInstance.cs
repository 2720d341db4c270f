/*
 * Turns rows of the instance table into InstanceInfo records and hands them out by id. Read copies
 * the plain columns and leaves three things to helpers: the stage list, the team size and the type
 * numbers. The last of these calls into the Lua scripts, so the script function must be available
 * before an instance is read. The upper team limit comes from the game constants in the same way,
 * at the time of reading.
 */
using Hearth;

namespace zr;

/// <summary>Dungeons and wild maps: who may enter, what they hold, how they run.</summary>
[ScriptVisible]
public partial class DBInstance(string fileName, string tableName)
    : KeyedTableResource<uint, DBInstance.InstanceInfo>(fileName, tableName, "id")
{
    public static DBInstance? Instance => DBManager.Instance.GetDB<DBInstance>();

    public InstanceInfo? GetInstanceInfo(uint id) => Find(id);

    /// <summary>
    /// Gives 0 both for an unknown instance and for one whose start_timeline is 0, so callers can't
    /// tell the two apart.
    /// </summary>
    public uint GetInstanceStartTimeline(uint id) => GetInstanceInfo(id)?.mStartTimeline ?? 0;

    protected override InstanceInfo Read(TableCursor row)
    {
        // The tests for yes or no differ by column: single_enter counts only if it is exactly 1,
        // while is_reload_scene_when_the_same and is_open_mini_map count for any number but 0.
        // Keep each test when moving a column.
        var info = new InstanceInfo
        {
            mId = row.Uint("id"),
            mMaxTime = row.Int("max_time"),
            mNeedGoods = row.Pairs("need_goods"),
            mDyNeedGoods = row.Groups("dy_need_goods"),
            mNeedLv = row.Ushort("need_lv"),
            mLvUpLimit = row.Ushort("lv_up_limit"),
            mRecommendAttrs = row.Text("recommend_attrs").Length == 0 ? null : row.Pairs("recommend_attrs"),
            mSingleEnter = row.Int("single_enter") == 1,
            mName = row.Text("name"),
            mDesc = row.Text("desc"),
            mStages = ReadStages(row),
            mPKType = row.Int("pk_type"),
            mReviveTimes = row.StrictUshort("revive_times"),
            mReadyCountDown = row.StrictUshort("ready_count_down"),
            mResultCountDown = row.Uint("result_count_down"),
            mIsShowMark = row.IsSet("is_show_mark"),
            mRewardIds = row.Uints("reward_1"),
            mShowRewardIds = row.Uints("show_rewards"),
            mIsReloadSceneWhenTheSame = row.Int("is_reload_scene_when_the_same") != 0,
            mIsAutoFight = row.IsSet("is_auto_fight"),
            mIsEndAutoFight = row.IsSet("is_stop_auto_fight"),
            mCanNotRide = row.IsSet("can_not_ride"),
            mIsCanOpenMiniMap = row.Int("is_open_mini_map") != 0,
            mNeedTaskId = row.Uint("need_task_id"),
            mNeedTransferLv = row.Uint("need_transfer_lv"),
            mPlanesInstanceId = row.Uint("planes_dg_id"),
            mStartTimeline = row.Uint("start_timeline"),
            mGuardedNpcId = row.Uint("npc_id"),
            mShowBossAssistant = row.IsSet("show_boss_assistant"),
            mForceHideHelpTag = row.IsSet("force_hide_help_tag"),
            mForbidJumpOutAnimationOut = row.Flag("forbid_jump_out_animation_out"),
            mForbidWaterWaveEffect = row.Flag("forbid_water_wave_effect"),
            mSweepCosts = row.Pairs("sweep_costs"),
            mSweepLimit = row.Vector2("sweep_limit"),
            mIsCanSendPosition = row.Flag("is_can_send_position"),
            mMergeLevel = row.Uint("merge_level"),
            mMergeConsume = row.Pairs("merge_consume"),
            mResultType = row.Uint("result_type"),
            mPlotID = row.Uint("plot_id"),
            mExtraSkillList = row.Uints("extra_skill"),
            mCameraConfig = row.Int("camera_config"),
        };
        (info.mMinMemberCount, info.mMaxMemberCount) = ReadTeamSize(row.Text("mb_count"));
        (info.mWarType, info.mWarSubType) = ConvertWarType(row.Text("war_type"), row.Text("war_subtype"));
        return info;
    }

    /// <summary>
    /// Empty entries go before the parsing, so they neither reach ParseUI nor take a place in the
    /// list. From "", "12", "13" the first stage is thus 12, which matters because the first stage
    /// describes the instance.
    /// </summary>
    private static List<uint> ReadStages(TableCursor row)
    {
        var stages = row.Texts("stages");
        stages.RemoveAll(stage => stage.Length == 0);
        return stages.ConvertAll(DBTextResource.ParseUI);
    }

    /// <summary>Reads an empty cell, the minimum (1 = alone), or [minimum,maximum].</summary>
    private static (ushort, ushort) ReadTeamSize(string cell)
    {
        // Used as the maximum wherever the cell names none.
        var most = GameConstHelper.GetShort("GAME_TEAM_MEMBER_LIMIT");
        if (cell.Length == 0)
            return (0, most);
        // A plain number is the minimum, so 3 gives (3, limit). The exception is 1, which gives
        // (0, 1) and so caps the team at one member.
        if (ushort.TryParse(cell, out var least))
            return least == 1 ? ((ushort)0, (ushort)1) : (least, most);
        // Reached when the cell is no plain ushort, as with [2,5], which gives (2, 5). Values
        // after the second are ignored, and fewer than two give (0, 0).
        return DBTextResource.ParseArrayUint(cell, ",", true) is [var first, var second, ..] ? ((ushort)first, (ushort)second) : default;
    }

    /// <summary>Asks the scripts for the numbers of an instance's type and subtype.</summary>
    private static (uint, uint) ConvertWarType(string type, string subType)
    {
        // The two uint types tell the call what to return. They must stay uint, since the casts
        // below accept only a boxed uint.
        var scripts = LuaScriptMgr.Instance;
        var numbers = scripts.CallLuaFunction_return(
            scripts.Lua?.Global, "InstanceHelper_ConvertWarType", [type, subType], [typeof(uint), typeof(uint)]);
        // A missing answer, or one with fewer than two values, gives (0, 0). A value that is no
        // uint becomes 0 by itself, without touching the other.
        return numbers is [var first, var second, ..] ? (first as uint? ?? 0, second as uint? ?? 0) : default;
    }
}
