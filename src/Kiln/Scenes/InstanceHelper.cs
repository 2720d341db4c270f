using Hearth;

namespace zr;

/// <summary>Ways into instances. Not built yet.</summary>
[ScriptVisible]
public static partial class InstanceHelper
{
    /// <param name="playJumpOutAnimation">The player leaps out of the picture first.</param>
    public static void EnterGuildManor(bool playJumpOutAnimation)
    {
    }

    public static void EnterGuildRainRedPacket(bool playJumpOutAnimation)
    {
    }
}
