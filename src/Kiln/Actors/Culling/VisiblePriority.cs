namespace zr;

/// <summary>The reasons for hiding an actor. Showing it for one reason has no effect while a higher one hides it.</summary>
public enum VisiblePriority
{
    NORMAL,
    SKILL,
    BUFF_STATE,
    CULL,
    EXCEPT,
    MAX,
}
