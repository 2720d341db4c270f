using Hearth;

namespace zr;

/// <summary>A client event about an actor.</summary>
[ScriptVisible]
public class CEventActorArgs(Actor? act) : CEventBaseArgs
{
    public Actor? Act { get; } = act;
}

/// <summary>A client event with an array of objects.</summary>
[ScriptVisible]
public class CEventObjectArgs(object?[] args) : CEventBaseArgs
{
    public object?[] Value { get; } = args;
}

/// <summary>A client event with one unsigned number.</summary>
[ScriptVisible]
public class CEventUintArgs(uint value) : CEventBaseArgs
{
    public uint Value { get; } = value;
}

/// <summary>A client event about a move to another place.</summary>
[ScriptVisible]
public class CEventTransferArgs(PortalType type, uint targetID) : CEventBaseArgs
{
    public PortalType Type { get; } = type;
    public uint TargetID { get; } = targetID;
}

/// <summary>A client event whose argument is a callback.</summary>
[ScriptVisible]
public class CEventActionArgs(Action callback) : CEventBaseArgs(callback);

/// <summary>What a portal does with the player.</summary>
[ScriptVisible]
public enum PortalType : byte
{
    PT_Normal = 0,
    PT_ChangeMap = 1,
    PT_EnterInstance = 2,
    PT_ResetLevel = 3,
    PT_Cross = 4,
}
