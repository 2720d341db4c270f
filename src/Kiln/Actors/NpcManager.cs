namespace zr;

/// <summary>The people of the current map. Not built yet.</summary>
public class NpcManager : Singleton<NpcManager>
{
    public void Reset()
    {
    }

    /// <summary>By number in the level data; null when that person is not here.</summary>
    public Actor? GetNpcByNpcId(uint npcId) => null;
}
