namespace zr;

/// <summary>Skills in the slots of the fight buttons. Not built yet.</summary>
public class SkillHoleManager : Singleton<SkillHoleManager>
{
    public void Reset()
    {
    }
}
