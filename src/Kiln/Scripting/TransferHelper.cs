using Hearth;

namespace zr;

/// <summary>Asks the scripts about class transfers.</summary>
[ScriptVisible]
public static partial class TransferHelper
{
    /// <summary>The show of a transfer's success is over.</summary>
    public static bool HasFinishShowTransferSuc(uint transferLevel) =>
        LuaScriptMgr.Instance.Ask<bool>("TransferMgr_HasFinishShowTransferSuc", transferLevel);
}
