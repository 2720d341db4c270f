using Hearth;

namespace zr;

/// <summary>Ways from a letter to other systems.</summary>
[ScriptVisible]
public static class MailHelper
{
    /// <summary>Leads nowhere; scripts may still call it.</summary>
    public static void Jump(MailInfo.JumpType type)
    {
    }
}
