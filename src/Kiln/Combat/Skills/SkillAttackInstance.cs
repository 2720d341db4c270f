using Hearth;

namespace zr;

/// <summary>One attack in flight. Not built yet.</summary>
[ScriptVisible]
public class SkillAttackInstance
{
    public virtual void Update()
    {
    }

    public void DestroyAll()
    {
    }

    public void Flush()
    {
    }
}
