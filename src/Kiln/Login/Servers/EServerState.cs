using Hearth;

namespace zr;

/// <summary>A game server's state; values without a name let players in.</summary>
[ScriptVisible]
public enum EServerState
{
    WillOpen = 0,
    Smooth = 1,
    Full = 2,
    RoleIsFull = 3,

    /// <summary>Open, but the control server prefers to send players to another one.</summary>
    NotRecomm = 4,
    Maintaining = 10,
}

/// <summary>How a game server is presented in the list.</summary>
[ScriptVisible]
public enum EServerType
{
    Normal = 0,
    Recommend = 1,
    New = 2,
    RecommendAndNew = 3,
    LoginRecommend = 4,
}
