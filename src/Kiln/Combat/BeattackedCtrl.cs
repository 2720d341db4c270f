namespace zr;

/// <summary>What hits do to a unit.</summary>
public partial class BeattackedCtrl
{
    public static void RegisterAllMessage()
    {
    }
}
