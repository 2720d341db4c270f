/*
 * Puts into words what a step asks for. GetStepFixedDescription answers with an empty text if the
 * step or its description key is missing; otherwise Describe picks the values that suit the goal,
 * and Fill puts them into the text found under that key. The order of the values must match the
 * placeholders in the text. Goals without a case here are left to the scripts.
 */
using static zr.GameConst;

namespace zr;

public partial class TaskDefine
{
    /// <summary>What a step asks for, in words.</summary>
    public string GetStepFixedDescription(int stepIndex) => GetStep(stepIndex) is { Description: not null } step ? Describe(step) : "";

    /// <summary>
    /// A boss step with aim 3 and level 0 fills {0} with 3; with level 50 it also fills {1} with
    /// 50.
    /// </summary>
    private static string Describe(TaskStep step) => step.Goal switch
    {
        GOAL_TALK => Fill(step, NpcHelper.GetNpcName(step.InstanceId, step.NpcId)),
        GOAL_KILL_MON => Fill(step, ActorHelper.GetActorName(step.MonsterId)),
        GOAL_INTERACT => Fill(step, ActorHelper.GetActorName(NpcHelper.MakeNpcDefine(step.NpcId)?.ActorId ?? 0)),
        GOAL_KILL_COLLECT => Fill(step, GoodsHelper.GetGoodsOriginalNameByTypeId(step.GoodsId)),
        GOAL_COLLECT_GOODS => FillGoods(step),
        GOAL_WAR_WIN or GOAL_WAR_ENTER or GOAL_WAR_GRADE => Fill(step, DBInstance.Instance?.GetInstanceInfo(step.InstanceId2)?.mName ?? ""),
        GOAL_EQUIP_SUBMIT or GOAL_EQUIP_WEAR =>
            Fill(step, GoodsHelper.GetGoodsColorName(step.EquipColor) + Equip.EquipHelper.GetEquipLvStepName(step.EquipLvStep)),
        GOAL_SECRET_AREA => Fill(step, HostLuaBridge.GetKungfuGodInstanceName(step.SecretAreaId)),
        GOAL_TRIGRAM or GOAL_EQUIP_GEM or GOAL_GROW_LV => Fill(step),
        GOAL_EQUIP_STRENGTH or GOAL_EQUIP_STRENGTH_TLV => Fill(step, step.EquipStrenghtLv),
        GOAL_PET_LV => Fill(step, step.PetLv),
        GOAL_STIGMA_LV => FillStigma(step),
        GOAL_DRAGON_SOUL => Fill(step, step.ExpectResult),
        GOAL_KILL_BOSS when step.MonsterLevel == 0 => Fill(step, step.ExpectResult),
        GOAL_KILL_BOSS => Fill(step, step.ExpectResult, step.MonsterLevel),
        GOAL_LIGHT_EQUIP => FillLight(step),
        _ => TaskHelper.GetStepFixedDescriptionByLua(step),
    };

    private static string FillGoods(TaskStep step)
    {
        var goods = GoodsHelper.GetGoodsOriginalNameByTypeId(step.GoodsId);
        var bosses = DBManager.Instance.GetDB<DBSpecialMon>();
        // The goods' name is {0} here but {2} in the text for world bosses.
        if (!step.NeedsWorldBoss || bosses == null)
            return Fill(step, goods);

        // Shows the levels of the two bosses, not the ids that the step holds.
        return Fill(
            step, bosses.GetSpecialMonLevel(step.MinWorldBossSpecialMonId), bosses.GetSpecialMonLevel(step.MaxWorldBossSpecialMonId), goods);
    }

    private static string FillStigma(TaskStep step)
    {
        // The pattern fails both when the table is missing and when it has no such stigma.
        if (DBManager.Instance.GetDB<DBStigma>()?.GetOneDBStigmaInfo(step.StigmaId) is { } stigma)
            return Fill(step, stigma.Name);

        GameDebug.LogError("GetStepFixedDescription error, can not find stigma info by id " + step.StigmaId);
        // Without values Fill does no formatting, so a placeholder stays visible in the text.
        return Fill(step);
    }

    /// <summary>
    /// Takes the first row found; a null or empty result does not match and leaves the text
    /// unfilled.
    /// </summary>
    private static string FillLight(TaskStep step) =>
        DBManager.Instance.QuerySqliteField<string>(GlobalConfig.DBFile, "data_light_equip", "id", step.LightEquipLv, "desc") is [var name, ..]
            ? Fill(step, name)
            : Fill(step);

    /// <summary>Without values the text stays as it is.</summary>
    private static string Fill(TaskStep step, params object[] values)
    {
        // The key must not be null, which GetStepFixedDescription has checked before it calls
        // Describe.
        var text = TextHelper.GetConstText(step.Description!);
        // Formatting a text that contains {0} with no values would throw, hence the check.
        return values.Length == 0 ? text : string.Format(text, values);
    }
}
