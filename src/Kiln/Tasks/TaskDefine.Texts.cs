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
            case GameConst.GOAL_TALK:
                return Fill(step, NpcHelper.GetNpcName(step.InstanceId, step.NpcId));
            case GameConst.GOAL_KILL_MON:
                return Fill(step, ActorHelper.GetActorName(step.MonsterId));
            case GameConst.GOAL_INTERACT:
                return Fill(step, ActorHelper.GetActorName(NpcHelper.MakeNpcDefine(step.NpcId)?.ActorId ?? 0));
            case GameConst.GOAL_KILL_COLLECT:
                return Fill(step, GoodsHelper.GetGoodsOriginalNameByTypeId(step.GoodsId));
            case GameConst.GOAL_COLLECT_GOODS:
                return FillGoods(step);
            case GameConst.GOAL_WAR_WIN or GameConst.GOAL_WAR_ENTER or GameConst.GOAL_WAR_GRADE:
                return Fill(step, DBInstance.Instance?.GetInstanceInfo(step.InstanceId2)?.mName ?? "");
            case GameConst.GOAL_EQUIP_SUBMIT or GameConst.GOAL_EQUIP_WEAR:
                return Fill(step, GoodsHelper.GetGoodsColorName(step.EquipColor) + Equip.EquipHelper.GetEquipLvStepName(step.EquipLvStep));
            case GameConst.GOAL_SECRET_AREA:
                return Fill(step, HostLuaBridge.GetKungfuGodInstanceName(step.SecretAreaId));
            case GameConst.GOAL_TRIGRAM or GameConst.GOAL_EQUIP_GEM or GameConst.GOAL_GROW_LV:
                return Fill(step);
            case GameConst.GOAL_EQUIP_STRENGTH or GameConst.GOAL_EQUIP_STRENGTH_TLV:
                return Fill(step, step.EquipStrenghtLv);
            case GameConst.GOAL_PET_LV:
                return Fill(step, step.PetLv);
            case GameConst.GOAL_STIGMA_LV:
                return FillStigma(step);
            case GameConst.GOAL_DRAGON_SOUL:
                return Fill(step, step.ExpectResult);
            case GameConst.GOAL_KILL_BOSS:
                return step.MonsterLevel == 0 ? Fill(step, step.ExpectResult) : Fill(step, step.ExpectResult, step.MonsterLevel);
            case GameConst.GOAL_LIGHT_EQUIP:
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
