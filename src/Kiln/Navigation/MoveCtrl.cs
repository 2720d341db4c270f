using Hearth;

namespace zr;

/// <summary>How a unit moves. Not built yet.</summary>
[ScriptVisible]
public partial class MoveCtrl
{
    public static void RegisterAllMessage()
    {
    }
}
