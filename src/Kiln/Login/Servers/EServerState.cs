using Hearth;

namespace zr;

/// <summary>How a game server is doing; values without a name let players in.</summary>
[ScriptVisible]
public enum EServerState
{
    WillOpen = 0,
    Smooth = 1,
    Full = 2,
    RoleIsFull = 3,

    /// <summary>Open, but the control server would rather send the player to another one.</summary>
    NotRecomm = 4,
    Maintaining = 10,
}

/// <summary>How a game server is presented.</summary>
[ScriptVisible]
public enum EServerType
{
    Normal = 0,
    Recommend = 1,
    New = 2,
    RecommendAndNew = 3,
    LoginRecommend = 4,
}
