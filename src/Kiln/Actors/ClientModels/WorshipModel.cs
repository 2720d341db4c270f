namespace zr;

/// <summary>The statue of a famous player. Not built yet.</summary>
public partial class WorshipModel : Actor
{
    public static void ResetUUId() { }
}
