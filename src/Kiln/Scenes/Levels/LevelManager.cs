using Hearth;
using Tessel;

namespace zr.Dungeon;

/// <summary>Makes the level data of a stage current and keeps the navigation mesh of its map loaded.</summary>
[ScriptVisible]
public partial class LevelManager : Singleton<LevelManager>
{
    /// <summary>A set bit closes the navigation area of that bit for every query. Bits are not counted: the first to open one opens it.</summary>
    public ushort AreaExclude { get; set; }

    public bool IsLoadingNavmeshFile { get; set; }

    public void SetAreaClose(int flags) => AreaExclude = (ushort)(AreaExclude | flags);

    public void SetAreaOpen(int flags) => AreaExclude = (ushort)(AreaExclude & ~flags);

    public Data? LoadLevelFileTemporary(uint id) => null;
}
