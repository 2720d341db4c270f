using Hearth;

namespace zr;

/// <summary>Whose cooldown it is.</summary>
public enum E_CD_TYPE
{
    /// <summary>One skill's own.</summary>
    Common = 1,

    /// <summary>Shared by a group of skills.</summary>
    GCD = 2,
}

/// <summary>The configured cooldown of a skill.</summary>
[ScriptVisible]
public class CDInfo
{
    /// <summary>The skill, or the group.</summary>
    public uint CD_Id;

    public E_CD_TYPE CDType;

    private uint _configured;

    /// <summary>Milliseconds; what the server says goes before what is configured.</summary>
    public uint CDTime
    {
        get => CooldownManager.Instance.GetCDFromServer(CD_Id) is not 0 and var time ? time : _configured;
        set => _configured = value;
    }
}
