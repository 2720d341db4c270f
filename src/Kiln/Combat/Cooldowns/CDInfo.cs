using Hearth;

namespace zr;

/// <summary>What a cooldown belongs to.</summary>
public enum E_CD_TYPE
{
    /// <summary>A single skill.</summary>
    Common = 1,

    /// <summary>A group of skills.</summary>
    GCD = 2,
}

/// <summary>The configured cooldown of a skill.</summary>
[ScriptVisible]
public class CDInfo
{
    /// <summary>The id of the skill or group.</summary>
    public uint CD_Id;

    public E_CD_TYPE CDType;

    private uint _configured;

    /// <summary>Milliseconds; the server's value overrides the configured one.</summary>
    public uint CDTime
    {
        get => CooldownManager.Instance.GetCDFromServer(CD_Id) is not 0 and var time ? time : _configured;
        set => _configured = value;
    }
}
