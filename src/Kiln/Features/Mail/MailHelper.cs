using Hearth;

namespace zr;

/// <summary>Links from a letter to other systems.</summary>
[ScriptVisible]
public static class MailHelper
{
    /// <summary>Does nothing; scripts may still call it.</summary>
    public static void Jump(MailInfo.JumpType type)
    {
    }
}
