namespace zr;

/// <summary>How a unit moves.</summary>
public partial class MoveCtrl
{
    public static void RegisterAllMessage()
    {
    }
}
