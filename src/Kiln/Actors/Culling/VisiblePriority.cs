namespace zr;

/// <summary>The reasons for hiding an actor; later ones override earlier ones.</summary>
public enum VisiblePriority
{
    NORMAL,
    SKILL,
    BUFF_STATE,
    CULL,
    EXCEPT,
    MAX,
}
