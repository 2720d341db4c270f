namespace zr;

/// <summary>The buffs on a unit.</summary>
public partial class BuffCtrl
{
    public static void RegisterAllMessage()
    {
    }
}
