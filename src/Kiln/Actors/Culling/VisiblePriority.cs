namespace zr;

/// <summary>Who may hide an actor; a later one overrules the earlier ones.</summary>
public enum VisiblePriority
{
    NORMAL,
    SKILL,
    BUFF_STATE,
    CULL,
    EXCEPT,
    MAX,
}
