using Hearth;

namespace zr;

/// <summary>What hits do to a unit. Not built yet.</summary>
[ScriptVisible]
public class BeattackedCtrl(Actor? owner) : BaseCtrl(owner)
{
    public uint LastAttackerId { get; set; }

    public static void RegisterAllMessage()
    {
    }

    public void KillSelf()
    {
    }
}
