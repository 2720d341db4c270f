using Hearth;

namespace zr;

/// <summary>The form in which an actor is shown.</summary>
[ScriptVisible]
public enum AvatarShowType
{
    NORMAL = 0,
    BUFF_SHIFT = 1,
    MECHA = 2,
}
