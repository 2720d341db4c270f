using Hearth;

namespace zr;

/// <summary>Kinds of pooled objects, each with its own limits.</summary>
[ScriptVisible]
public enum ObjCachePoolType
{
    /// <summary>Has no pool.</summary>
    TEXT_ASSET = 0,

    /// <summary>Parsed level data.</summary>
    JSON = 1,

    /// <summary>Behaviour trees.</summary>
    AI = 2,
    ACTOR = 3,
    NPC = 4,
    MONSTER = 5,
    UI_MODEL = 6,
    SMALL_TEMPLATE = 7,
    SFX = 8,

    /// <summary>Options of behaviour trees.</summary>
    AIJSON = 9,

    /// <summary>State machines of actors, and their states.</summary>
    MACHINE = 10,
    STATE = 11,
    UI_TEMPLATE = 12,
    DROP_TEMPLATE = 13,
}
