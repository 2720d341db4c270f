namespace zr;

public partial class TaskDefine
{
    /// <summary>What a step asks for, in words.</summary>
    public string GetStepFixedDescription(int stepIndex)
    {
        if (GetStep(stepIndex) is not { Description: not null } step)
            return "";

        switch (step.Goal)
        {
            case "talk":
                return Fill(step, NpcHelper.GetNpcName(step.InstanceId, step.NpcId));
            case "kill_mon":
                return Fill(step, ActorHelper.GetActorName(step.MonsterId));
            case "interact":
                return Fill(step, ActorHelper.GetActorName(NpcHelper.MakeNpcDefine(step.NpcId)?.ActorId ?? 0));
            case "kill_collect":
                return Fill(step, GoodsHelper.GetGoodsOriginalNameByTypeId(step.GoodsId));
            case "collect_goods":
                return FillGoods(step);
            case "war_win" or "war_enter" or "war_grade":
                return Fill(step, DBInstance.Instance?.GetInstanceInfo(step.InstanceId2)?.mName ?? "");
            case "equip_submit" or "equip_wear":
                return Fill(step, GoodsHelper.GetGoodsColorName(step.EquipColor) + Equip.EquipHelper.GetEquipLvStepName(step.EquipLvStep));
            case "secret_area":
                return Fill(step, HostLuaBridge.GetKungfuGodInstanceName(step.SecretAreaId));
            case "trigram" or "equip_gem" or "grow_lv":
                return Fill(step);
            case "equip_strength" or "equip_strength_tlv":
                return Fill(step, step.EquipStrenghtLv);
            case "pet_lv":
                return Fill(step, step.PetLv);
            case "stigma_lv":
                return FillStigma(step);
            case "dragon_soul":
                return Fill(step, step.ExpectResult);
            case "kill_boss":
                return step.MonsterLevel == 0 ? Fill(step, step.ExpectResult) : Fill(step, step.ExpectResult, step.MonsterLevel);
            case "light_equip":
                var names = DBManager.Instance.QuerySqliteField<string>(
                    GlobalConfig.DBFile, "data_light_equip", "id", step.LightEquipLv, "desc");
                return names.Count == 0 ? Fill(step) : Fill(step, names[0]);
            default:
                return TaskHelper.GetStepFixedDescriptionByLua(step);
        }
    }

    private static string FillGoods(TaskStep step)
    {
        var goods = GoodsHelper.GetGoodsOriginalNameByTypeId(step.GoodsId);
        var bosses = DBManager.Instance.GetDB<DBSpecialMon>();
        if (!step.NeedsWorldBoss || bosses == null)
            return Fill(step, goods);

        return Fill(
            step, bosses.GetSpecialMonLevel(step.MinWorldBossSpecialMonId), bosses.GetSpecialMonLevel(step.MaxWorldBossSpecialMonId), goods);
    }

    private static string FillStigma(TaskStep step)
    {
        if (DBManager.Instance.GetDB<DBStigma>()?.GetOneDBStigmaInfo(step.StigmaId) is { } stigma)
            return Fill(step, stigma.Name);

        GameDebug.LogError("GetStepFixedDescription error, can not find stigma info by id " + step.StigmaId);
        return Fill(step);
    }

    /// <summary>Without values the text stays as it is.</summary>
    private static string Fill(TaskStep step, params object[] values)
    {
        var text = TextHelper.GetConstText(step.Description!);
        return values.Length == 0 ? text : string.Format(text, values);
    }
}
