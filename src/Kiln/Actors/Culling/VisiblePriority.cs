namespace zr;

/// <summary>The reasons for hiding an actor. An actor shown for one reason stays hidden while a higher one hides it.</summary>
public enum VisiblePriority
{
    NORMAL,
    SKILL,
    BUFF_STATE,
    CULL,
    EXCEPT,
    MAX,
}
