namespace zr.Dungeon;

/// <summary>Things of a map that can be gathered.</summary>
public class CollectionObjectManager : Singleton<CollectionObjectManager>
{
    public void RegisterMessages()
    {
    }
}
