namespace zr.Dungeon;

/// <summary>The triggers of the level. Not built yet.</summary>
public class ColliderObjectManager : Singleton<ColliderObjectManager>
{
    public List<ILevelObject> GetNeedNavigateColliderObjects() => [];
}
