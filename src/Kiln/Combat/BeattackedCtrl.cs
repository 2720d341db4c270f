namespace zr;

/// <summary>What hits do to a unit. Not built yet.</summary>
public partial class BeattackedCtrl
{
    public static void RegisterAllMessage()
    {
    }
}
