using Hearth;

namespace zr;

public partial class DBSkillSev
{
    /// <summary>How a skill is cast, in units and seconds.</summary>
    [ScriptVisible]
    public class SkillInfoSev
    {
        public uint Id;

        /// <summary>Whether the skill is a normal attack.</summary>
        public bool IsPg;

        public uint FindTargetType;
        public bool IsTurnToTarget;
        public string TargetLimit = "";

        /// <summary>Whether something other than the player casts the skill.</summary>
        public bool IsTrigger;

        public float Range;
        public string Target = "";
        public float DodgeCutinTime;
        public float ForwardSpeed;
        public float ForwardTime;
        public float MaxSingTime;
        public float CastingSpeed;
        public float CastingTime;
        public uint BulletId;
        public uint ParentSkillId;
        public uint ChildSkillId;
        public string AnimationName = "";
        public string Sound = "";
        public string CastingReadyName = "";
        public string CastingAnimationName = "";
        public string CastingEndAnimationName = "";
        public float RigidityTime;
        public float CacheTime;
        public string SkillAnnounce = "";
        public uint CostFury;
        public uint GenFury;
        public int CorrespondingSkillId;
        public string FurySkillSceneValue = "";
        public string UiEffectSoundName = "";
        public uint MulFlyWordsCfgId;
        public CDInfo CDInfo = new();

        /// <summary>How targets react; null if the table does not say.</summary>
        public DBBattleFx.BattleFxInfo? BattleFxInfo;

        public bool IsTriggerQuickClose;

        /// <summary>Bullets that the skill fires, or null.</summary>
        public List<BulletTrackInstance>? BulletTrace;

        /// <summary>Further effects on the caster, or null.</summary>
        public List<TriggerSetting>? ExTriggerSettingList;

        public float MoveDelay;
        public float MoveAngle;
        public float MoveTime;
        public bool IsPenetrateMove;
        public bool Invisible;

        public bool FindTarget => FindTargetType != 0;

        public int MpCost { get; set; }

        /// <summary>Milliseconds.</summary>
        public uint CDTime => CDInfo.CDTime;
    }
}
