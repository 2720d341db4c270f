namespace zr;

/// <summary>One thing that a skill throws, shared by all its casts.</summary>
public partial class BulletTrackInstance(DBBulletTrace.BulletInfo bulllet_info, DBSkillSev.SkillInfoSev skill_info, float delayTime)
{
    public DBBulletTrace.BulletInfo m_BulletInfo = bulllet_info;
    public DBSkillSev.SkillInfoSev m_SkillInfo = skill_info;

    /// <summary>Seconds from the launch until the flight begins.</summary>
    public float m_DelayTime = delayTime;
}
