/*
 * Pairs questions to the table readers with the answers expected from the sample world's tables.
 * Each Question holds a lambda that reaches a reader through Get, or a static helper or singleton
 * directly. The lambda runs only when Ask is invoked, so the list can be built before a client has
 * loaded its tables. By the time a question is asked, the tables must be loaded, because Get takes
 * its readers from the shared DBManager.Instance. The answers repeat what the sample rows say, so
 * an edit to a row that a question touches has to be matched here.
 */
using System.Runtime.CompilerServices;
using zr;

namespace Sample.Tests.Tables;

/// <summary>Questions for the tables' readers, with the answers that the sample world's tables give.</summary>
internal static class KnownRows
{
    /// <summary>
    /// Expected and the answer are both boxed, and Equals on boxed numbers demands the same type,
    /// so a literal needs the suffix of what the reader returns: 12u equals a uint 12, but neither
    /// an int 12 nor a ulong 12. An answer of null equals no Expected in the list. The compiler
    /// fills Text with the source of the Ask argument, such as "() =&gt;
    /// Get&lt;DBModel&gt;().GetModel(1001)?.Model", so that a question can be named in a message;
    /// leave it out when adding one.
    /// </summary>
    public sealed record Question(object Expected, Func<object?> Ask, [CallerArgumentExpression(nameof(Ask))] string Text = "");

    /// <summary>
    /// Where a question uses ?. on a row, a missing row gives null and thus a wrong answer.
    /// Questions that index a list or call Single can throw instead: GetRewardItemList(101)[0]
    /// needs at least one reward, and Exotics.Single() needs exactly one. Under Equals, floats have
    /// to match exactly, without tolerance, so 0.05f fits a float read from the same decimal but
    /// not the double 0.05. Some answers are put together rather than copied: the notice with id 12
    /// gets "Osk" and "Warm Tea" filled in, so its question covers the formatting as well as the
    /// row.
    /// </summary>
    public static readonly Question[] Questions =
    [
        // People and what they look like
        new("Old Craquelure", () => Get<DBActor>().GetData(2101)?.name),
        new("L_Avatar/Maro", () => Get<DBModel>().GetModel(1001)?.Model),
        new(12u, () => Get<DBVocationInfo>().GetVocationInfo(1, SexType.GIRL)?.role_id),
        new("L_Avatar/Weapons/BridgeHammer", () => DBAvatarPart.GetAvatarPartData(2102)?.path),
        new(2301u, () => Get<DBAvatarDefault>().GetAvatarDefaultData(3, SexType.BOY)?.weaponId),
        new(14023u, () =>
            Get<DBVocationShow>().GetShowId(new DBVocationShow.ShowSelectInfo { Type = 14, Style = 2, Vocation = 3, Gender = 2, ColorIdx = 2 })),
        new(0.05f, () => Get<DBVocationMountInfo>().GetSelfHeightOnRiding(1, "rideidle01")),
        new(300ul, () => Get<DBLevelExp>().GetLevelInfo(3)?.Exp),
        new(1.35f, () => Get<DBLvEfficiency>().GetOneDBLvEfficiencyInfo(2)?.Exp),
        new("Friend of Frogs", () => Get<DBTitle>().GetData(2)?.Name),
        new("Biscuit", () => Get<DBHonor>().GetData(4)?.Name),

        // Fights
        new(7.5f, () => Get<DBSkillSev>().GetSkillInfo(1110)?.Range),
        new("Heat Lance", () => Get<DBDataAllSkill>().GetOneAllSkillInfo(1230)?.Name),
        new(1120u, () => Get<DBSkillSlot>().GetSkillSlotInfo(1, 3)?.DefaultAllSkillIds?.Single()),
        new(90u, () => Get<DBSkillSelection>().GetSkillSelectionInfo(1301)?.Priority),
        new("teleport", () => Get<DBSkillEffect>().GetSkillEffectInfo(102)?.type),
        new(0.4f, () => Get<DBBattleFx>().GetBattleFxInfo(1140)?.HitDelayTime),
        new(DBBulletTrace.BulletTypes.BT_PARABOLA, () => Get<DBBulletTrace>().GetBulletInfo(5803)?.BulletType),
        new("Hardened", () => Get<DBBuffSev>().GetBuffInfo(1120)?.name),
        new("#FF9A3D", () => Get<DBBuffQualityColor>().GetBuffQualityColorInfo(4)?.color),
        new((byte)7, () => Get<DBBattleState>().GetBattleStateInfo("super")?.value),
        new(DBDamageEffect.EffectTarget.ET_SRC, () => Get<DBDamageEffect>().GetDamageEffectInfo(8)?.Target),
        new(3, () => Get<DBFightEfffectLayout>().GetOneItem("CriticEnemyDamage")?.Level),
        new("Crumbled", () => DBFlyWord.GetFlyWordById(3)),
        new(true, () => DBFightFlyWord.Instance.GetFightFlyWordInfo(13)?.IsScreenCenterBone),
        new(3, () => Get<DBDmgMulFlyWordsCfg>().GetMulFlyWordsCfg(1210)?.BulletMultiHitDelayTimes.Count),
        new(0u, () => DBShiftStateControl.Instance.GetInfo(1)?.target_type),
        new(201u, () => Get<DBPassiveSkill>().GetDBPassiveSkillInfo(7001)?.Exotics.Single()),
        new("Attack", () => Get<DBBattlePower>().GetBattlePowerInfo(GameConst.AR_ATTACK)?.name),
        new(true, () => Get<DBAttrs>().IsAtkGroupAttr(GameConst.AR_MIN_ATTACK)),

        // Places
        new("Slipmere", () => Get<DBInstance>().GetInstanceInfo(1002)?.mName),
        new("Assets/Res/L_Map/Scenes/PottersRest.scn", () => Get<DBMap>().GetMapInfo(1001)?.SceneResPath),
        new((uint)GameConst.WAR_SUBTYPE_COMMON_1, () => Get<DBInstanceType>().GetTypeConst("WAR_SUBTYPE_COMMON_1")),
        new(true, () => Get<DBInstanceTypeControl>().ForbiChangePkMode(GameConst.WAR_TYPE_DUNGEON, GameConst.WAR_SUBTYPE_COMMON_1)),
        new("The Firing Room", () => Get<DBInstancePhase>().GetInstancePhaseInfo(2001, 3)?.Desc),
        new(2001u, () => Get<DBMonster>().GetMonsterInfo(1)?.ActorId),
        new("boss_pos_305", () => Get<DBSpecialMon>().GetData(1)?.TagGroup),
        new(4244u, () => Get<DBWorldBoss>().GetData(1)?.ShowAward[0].goods_id),
        new(3u, () => Get<DBHang>().GetHangIdByInstanceIdAndTagId(1002, 204)),
        new(10f, () => Get<DBDragenCameraCfg>().GetDefaultCameraCfg()?.InitFollowDis),

        // Tasks
        new("Learn to Strike", () => Get<DBTask>().GetTaskDefine(104)?.Name),
        new((byte)10, () => Get<DBTaskPriority>().GetTaskPriority2(GameConst.QUEST_MAIN)),
        new("5", () => Get<DBTaskGuide>().GetTaskBarGuideInfo(101, GameConst.QUEST_STATE_DOING)?.DelayTime),
        new(60L, () => Get<DBReward>().GetRewardItemList(101)[0].mNum),
        new(true, () => Get<DBRewardGroup>().GetOneDBRewardGroupInfo(2001)?.IsExpReward),
        new(5, () => Get<DBDialog>().GetDialog(1012)?.mDialogs.Count),
        new("Careful. You are still warm.", () => Get<DBDialogContent>().GetDialogContentInfo(101201)?.mWords),
        new("Sound/voice/people/Osk.ogg", () => Get<DBVoice>().GetVoicePath(4)),

        // Goods and companions
        new(60u, () => DBEquipBase.Instance.GetAttrInfo(4220)?[GameConst.AR_MAX_HP]),
        new(5f, () => Get<DBEquipAttr>().GetAttrData(101)?.BaseScoreG),
        new("Health{0}", () => Get<DBEquipSubAttr>().GetSubAttrDesc(2)),
        new("Assets/Res/L_Effects/Textures/GoodsEmber.png", () => Get<DBGoodsEffectIcon>().GetOneInfo(4244)?.EffectImagePath),
        new(4121u, () => Get<DBGoodsVocationIcon>().GetOneInfo(4001)?.GetIconId(2, 1)),
        new(1001u, () => Get<DBGoodsName>().GetGidArray("Warm Tea")?.Single()),
        new("Common@Money@Pearl", () => Get<DBCurrencyInfo>().GetOneInfo(GameConst.MONEY_DIAMOND)?.CurrencyIcon),
        new(true, () => DBMoney.Instance.GetMoneyInfo(GameConst.MONEY_COIN)?.show_get),
        new(3002u, () => Get<DBPet>().GetOnePetInfoByGoodsId(3102)?.Actor_id),
        new(2u, () => Get<DBPetStep>().GetPetIdByCostGoodsId(3102)),
        new(10u, () => Get<DBPetQual>().GetOneInfo(1, 1)?.GetExp),
        new(2, () => Get<DBPetFetter>().GetOneInfo(1)?[0].Condition.Count),
        new(3101u, () => Get<DBNewMountSkin>().GetSkinItem(1)?.ActorId),
        new(120u, () => Get<DBGrowLv>().GetOneItem(GameConst.GROW_TYPE_RIDE, 2)?.Exp),
        new("Rolling Jar", () => Get<DBGrowSkin>().GetOneSkinInfoByGoodsId(3112)?.Name),

        // Interface and settings
        new((byte)3, () => Get<DBUIManager>().GetData("UINoticeWindow")?.ui_type),
        new(104u, () => Get<DBSysConfig>().GetConfigById(GameConst.SYS_OPEN_SKILL)?.TaskId),
        new("Learn to strike", () => Get<DBSysPreview>().GetData(GameConst.SYS_OPEN_SKILL)?.UiNotice),
        new(100u, () => Get<DBRedPoint>().GetRedPointItem(20202)?.ParentIds?.Single()),
        new("[11,14]", () => Get<DBCurrencyPanel>().GetSuitableInfo("bag")?.money_type_list),
        new("Res/Sound/ui/tick.ogg", () => Get<DBUISoundCommon>().GetSoundPath("Common@CheckMark")),
        new(3, () => Get<DBServerType>().GetServerType("android", "official_id")),
        new(2u, () => Get<DBServerIdMaping>().GetServerZoneId(2)),
        new(true, () => DBSystemToggle.IsOpen("ENABLE_NPC_MODEL_CULL")),
        new(true, () => Get<DBSDKFilter>().DisableShareSys("Android")),

        // Texts
        new("Talk to {0}", () => zr.TextHelper.GetConstText("TASK_STEP_TALK")),
        new("Your login could not be confirmed. Please log in again.", () => DBErrorCode.GetErrorString(ErrorCode.ERR_LOGIN_VERIFY_FAIL)),
        new("Osk has found Warm Tea. Please act surprised.", () => Get<DBNotice>().GetNoticeById(12)?.GetContent(["Osk", "Warm Tea"])),
        new(true, () => SensitiveWordsFilter.Instance.IsHaveSensitiveWords("a mudface")),
        new("따뜻한 차", () => DBTranslate.Instance.GetTranslateTextByLanguage("data_goods", "Warm Tea", LanguageType.KOREAN)),
    ];

    /// <summary>
    /// Looks the reader up at each call instead of keeping it, since the manager is a singleton and
    /// PackedTables resets the singletons on Dispose; a reader held in a static field could outlive
    /// the client that loaded it. The ! only silences the compiler: if GetDB gives null for T, the
    /// question ends in a NullReferenceException at its first member access, not in a wrong answer.
    /// </summary>
    private static T Get<T>() where T : DBManager.DBBase => DBManager.Instance.GetDB<T>()!;
}
