namespace zr;

/// <summary>Questions about weddings. Not built yet.</summary>
public static class MarryHelper
{
    /// <summary>True when the person has opened the window of weddings.</summary>
    public static bool ProcessTouchMarryNpc(NpcPlayer npc) => false;
}
