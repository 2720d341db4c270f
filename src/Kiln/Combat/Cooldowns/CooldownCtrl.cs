using Hearth;

namespace zr;

/// <summary>Running cooldowns. Not built yet.</summary>
[ScriptVisible]
public class CooldownCtrl(Actor? owner) : BaseCtrl(owner)
{
    public class CDInstance;

    public void StartCD(CDInfo info)
    {
    }

    public void RemoveCD(CDInfo info)
    {
    }

    public void ReduceCD(CDInfo info, uint ms)
    {
    }

    public bool IsInCD(CDInfo info) => false;

    public CDInstance? GetCDInstance(CDInfo info) => null;

    public void ClearCDCache()
    {
    }
}
