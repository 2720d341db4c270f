using Hearth;

namespace zr.Dungeon;

/// <summary>Reads what is placed in a stage. Not built yet.</summary>
[ScriptVisible]
public partial class LevelManager : Singleton<LevelManager>
{
    /// <summary>The data of a stage without making it the current one; null when there is none.</summary>
    public virtual Tessel.Data? LoadLevelFileTemporary(uint id) => null;
}
