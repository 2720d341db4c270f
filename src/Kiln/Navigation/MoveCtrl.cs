using Hearth;

namespace zr;

/// <summary>How a unit moves.</summary>
[ScriptVisible]
public partial class MoveCtrl
{
    public static void RegisterAllMessage()
    {
    }
}
