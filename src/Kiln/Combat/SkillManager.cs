namespace zr;

/// <summary>The skills that the local player has learned.</summary>
public class SkillManager : Singleton<SkillManager>
{
    public void RegisterAllMessage()
    {
    }

    public void Reset()
    {
    }
}
