namespace zr;

/// <summary>The people of the current map.</summary>
public class NpcManager : Singleton<NpcManager>
{
    private readonly Dictionary<uint, Actor> _people = [];

    public void Reset()
    {
    }

    /// <summary>By number in the level data; null when that person is not here.</summary>
    public Actor? GetNpcByNpcId(uint npcId) => _people.GetValueOrDefault(npcId);
}
