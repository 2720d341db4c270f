/*
 * Converts a skill's effect row into a TriggerSetting, and plays lists of such settings through
 * the actor's SkillEffectPlayer.
 */
using System.Numerics;

namespace zr;

/// <summary>Creates and plays the effects that a skill shows on its caster.</summary>
public static class SkillEffectPlayHelper
{
    private const float MillisecondsPerFrame = 33;

    /// <summary>Null if the row names no model.</summary>
    public static TriggerSetting? CreateTriggerSettingByEffectInfo(DBSkillEffect.SkillEffectInfo effect_info)
    {
        var modelId = (uint)effect_info.p1;
        var model = modelId == 0 ? null : DBManager.Instance.GetDB<DBModel>()?.GetModel(modelId);
        if (model == null)
            return null;

        // Lifetime turns from milliseconds into seconds, and the delay into frames, rounded up:
        // 100 ms / 33 is about 3.03, so the effect starts at frame 4.
        return new TriggerSetting
        {
            EffectPath = model.Model,
            LifeTime = effect_info.p2 * 0.001f,
            EffectScale = new Vector3(model.Scale),
            StartFrame = MathF.Ceiling(effect_info.delay / MillisecondsPerFrame),
        };
    }

    public static void PlayActorSkillEffectByTriggerSettingList(List<TriggerSetting>? settings, Actor actor)
    {
        foreach (var setting in settings ?? [])
        {
            // Set anew before each play, since a setting may still hold the bone of the actor that
            // used it last.
            setting.BindBone = CommonTool.FindChildInHierarchy(actor.Trans, AvatarCtrl.ROOT_NODE) ?? actor.Trans;
            actor.SkillEffectPlayer?.PlayEffectWithAnotherTriggerSet(setting);
        }
    }
}
