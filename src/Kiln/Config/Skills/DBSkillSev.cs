/*
 * Turns rows of the skill table into SkillInfoSev records that are looked up by id. Read fills the
 * plain columns first and then uses helpers to add cooldown, bullets and effects, partly from
 * other tables. The helpers need the id, IsTrigger and the bullet columns, so these must be set
 * before they run. Effects that cannot be found are logged and skipped, and the skill is still
 * returned.
 */
using Hearth;

namespace zr;

/// <summary>How skills are cast: targets, range, costs, stages, names of animations and sounds, cooldown.</summary>
[ScriptVisible]
public partial class DBSkillSev(string fileName, string tableName)
    : KeyedTableResource<uint, DBSkillSev.SkillInfoSev>(fileName, tableName, "id")
{
    /// <summary>Values of TargetLimit.</summary>
    public const string TARGETLIMIT_PVP_STR = "pvp";
    public const string TARGETLIMIT_PVE_STR = "pve";

    public static DBSkillSev? Instance => DBManager.Instance.GetDB<DBSkillSev>();

    public static DBSkillSev? GetInstance() => Instance;

    public SkillInfoSev? GetSkillInfo(uint skill_id) => Find(skill_id);

    /// <summary>Whether the skill is charged before it is cast.</summary>
    public bool HasCastingReadyStage(uint skill_id) => GetSkillInfo(skill_id)?.MaxSingTime > 0;

    protected override SkillInfoSev Read(TableCursor row)
    {
        // Speeds and the range are stored in hundredths, times in thousandths: a speed of 800
        // becomes 8, a time of 1500 becomes 1.5 seconds. The range also loses 0.5 and stops at 0,
        // so 300 gives 2.5, and 50 or less gives 0. Any action_type other than "active", even an
        // empty one, makes the skill a trigger.
        var skill = new SkillInfoSev
        {
            Id = row.Uint("id"),
            IsPg = row.Ushort("is_pg") == 1,
            FindTargetType = row.Ushort("find_target", 1),
            IsTurnToTarget = row.Ushort("is_turn_to_target", 1) != 0,
            TargetLimit = row.Text("target_limit"),
            IsTrigger = row.Text("action_type") != "active",
            Range = Math.Max(0, row.Uint("range") * 0.01f - 0.5f),
            MpCost = row.Int("cost"),
            Target = row.Text("target"),
            DodgeCutinTime = row.Int("dodge_cutin_time") * 0.001f,
            ForwardSpeed = row.Int("forward_move_speed") * 0.01f,
            ForwardTime = row.Int("forward_move_time") * 0.001f,
            MaxSingTime = row.Int("max_sing_time") * 0.001f,
            CastingSpeed = row.Int("casting_move_speed") * 0.01f,
            CastingTime = row.Int("casting_move_time") * 0.001f,
            BulletId = row.Uint("bullet_id"),
            ParentSkillId = row.Uint("parent_skill"),
            ChildSkillId = row.Uint("child_skill"),
            AnimationName = row.Text("skill_ani"),
            Sound = row.Text("skill_sound"),
            CastingReadyName = row.Text("skill_sing_ani"),
            CastingAnimationName = row.Text("skill_casting_ani"),
            CastingEndAnimationName = row.Text("skill_casting_end_ani"),
            RigidityTime = row.Ushort("rigidity_time") * 0.001f,
            CacheTime = row.Ushort("cache_time") * 0.001f,
            SkillAnnounce = row.Text("skill_announce"),
            CostFury = row.Uint("cost_fury"),
            GenFury = row.Uint("gen_fury"),
            CorrespondingSkillId = row.Int("corresponding_skillid"),
            FurySkillSceneValue = row.Text("fury_skill_scene_value"),
            UiEffectSoundName = row.Text("ui_effect_sound"),
            MulFlyWordsCfgId = row.Uint("mul_words_cfg_id"),
            IsTriggerQuickClose = row.Ushort("is_trigger_quick_close", 1) != 0,
        };
        skill.CDInfo = ReadCooldown(row.Text("cd"), skill.Id);
        skill.BattleFxInfo = DBBattleFx.Instance?.GetBattleFxInfo(skill.Id);
        // The gap is only reported; BattleFxInfo stays null and its users must check for that.
        // Triggers and rows with skip_effect_check 1 cause no message.
        if (skill.BattleFxInfo == null && !skill.IsTrigger && row.Ushort("skip_effect_check") != 1)
            GameDebug.LogError($"Skill: {skill.Id}没有对应的战斗效果信息");

        AddBullets(skill);
        AddEffects(skill, row.Text("effects"));
        // Must follow AddEffects: a "move" among the self effects replaces the CastingSpeed and
        // IsPenetrateMove set there.
        AddSelfEffects(skill, row.Text("self_effects"));
        return skill;
    }

    /// <summary>Reads the skill's own cooldown in milliseconds, or a shared one as [gcd,group,milliseconds].</summary>
    private static CDInfo ReadCooldown(string cell, uint skillId)
    {
        // A plain 5000 is a cooldown filed under the skill's own id, so no other skill shares it.
        // The cell [gcd,3,1000] gives 1000 milliseconds under id 3, which is common to the skills
        // that name this group.
        if (DBTextResource.TryUint(cell, out var time))
            return new CDInfo { CDType = E_CD_TYPE.Common, CD_Id = skillId, CDTime = time };

        var parts = DBTextResource.ParseArrayString(cell);
        // Any other cell gives a CDInfo with its defaults instead of null, since
        // SkillInfoSev.CDTime reads it without a check.
        if (parts.Count == 0 || parts[0] != "gcd")
            return new CDInfo();

        return new CDInfo
        {
            CDType = E_CD_TYPE.GCD,
            CD_Id = DBTextResource.ParseUI(parts.ElementAtOrDefault(1)),
            CDTime = DBTextResource.ParseUI(parts.ElementAtOrDefault(2)),
        };
    }

    /// <summary>Several bullets come from the row that splits the skill's damage, a single one from the skill's own row.</summary>
    private static void AddBullets(SkillInfoSev skill)
    {
        var bullets = DBBulletTrace.GetInstance();
        var settings = skill.MulFlyWordsCfgId == 0 ? null : DBDmgMulFlyWordsCfg.Instance?.GetMulFlyWordsCfg(skill.MulFlyWordsCfgId);
        if (settings is { BulletMultiHitDelayTimes.Count: > 0 })
        {
            skill.BulletTrace = [];
            foreach (var entry in settings.BulletMultiHitDelayTimes)
            {
                // The second number of an entry is the bullet id, the first is handed on: [200,
                // 15] gives bullet 15 the value 200, where a single bullet gets 0. Short entries
                // and unknown bullets are skipped. If that leaves none, the list is empty rather
                // than null, and BulletId is not tried.
                if (entry.Count >= 2 && bullets?.GetBulletInfo((uint)entry[1]) is { } thrown)
                    skill.BulletTrace.Add(new BulletTrackInstance(thrown, skill, entry[0]));
            }
        }
        else if (skill.BulletId != 0 && !skill.IsTrigger && bullets?.GetBulletInfo(skill.BulletId) is { } bullet)
            skill.BulletTrace = [new BulletTrackInstance(bullet, skill, 0)];
    }

    private static void AddEffects(SkillInfoSev skill, string cell)
    {
        foreach (var id in TextHelper.GetTupleFromString(cell) ?? [])
        {
            var effect = FindEffect(id);
            if (effect == null)
            {
                GameDebug.LogError($"SkillId: {skill.Id} 对应的技能效果Id: {id} 错误");
                continue;
            }
            if (effect.type is not ("charge" or "teleport" or "move"))
                continue;

            // With several such effects the last one decides speed and penetration, while a single
            // "teleport" anywhere in the cell makes the skill invisible.
            skill.CastingSpeed = effect.p1 * 0.01f;
            skill.IsPenetrateMove = effect.p2 == 1;
            skill.Invisible |= effect.type == "teleport";
        }
    }

    private static void AddSelfEffects(SkillInfoSev skill, string cell)
    {
        foreach (var id in TextHelper.GetTupleFromString(cell) ?? [])
        {
            var effect = FindEffect(id);
            if (effect == null)
                GameDebug.LogError($"SkillId: {skill.Id} 对应的自身技能效果Id: {id} 错误");
            else if (effect.type == "move")
            {
                // For example, p1 600, delay 200 and p4 500 give speed 6, a delay of 0.2 and a
                // time of 0.5 seconds; p3 is taken unscaled. A later "move" overwrites an earlier
                // one.
                skill.CastingSpeed = effect.p1 * 0.01f;
                skill.MoveDelay = effect.delay * 0.001f;
                skill.MoveAngle = effect.p3;
                skill.MoveTime = effect.p4 * 0.001f;
                skill.IsPenetrateMove = effect.p2 == 1;
            }
            else if (effect.type == "play_skill_effect" && SkillEffectPlayHelper.CreateTriggerSettingByEffectInfo(effect) is { } setting)
                (skill.ExTriggerSettingList ??= []).Add(setting);
        }
    }

    /// <summary>
    /// Without the effect table the result is null, just as for an unknown id, so callers log both
    /// cases alike.
    /// </summary>
    private static DBSkillEffect.SkillEffectInfo? FindEffect(string id) =>
        DBSkillEffect.GetInstance()?.GetSkillEffectInfo(DBTextResource.ParseUI(id));
}
