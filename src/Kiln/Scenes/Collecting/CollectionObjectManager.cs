using Hearth;

namespace zr.Dungeon;

/// <summary>Things of a map that can be gathered. Not built yet.</summary>
[ScriptVisible]
public class CollectionObjectManager : Singleton<CollectionObjectManager>
{
    /// <summary>Whether the player can gather now.</summary>
    public bool Enable { get; set; } = true;

    public void RegisterMessages()
    {
    }
}
