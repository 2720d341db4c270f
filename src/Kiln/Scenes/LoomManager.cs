using Hearth;

namespace Loom.Runtime;

/// <summary>Steps the node graphs of a level's events. Not built yet.</summary>
[ScriptVisible]
public class LoomManager : zr.Singleton<LoomManager>
{
    public void ActiveLevelNode(int id)
    {
    }

    public void Update()
    {
    }
}
