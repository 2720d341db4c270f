using System.Numerics;

namespace zr.Dungeon;

/// <summary>Questions about what is placed in a level. Not built yet.</summary>
public static partial class LevelObjectHelper
{
    /// <summary>Where a tag such as special_pos_12 stands; the zero point when there is none.</summary>
    /// <param name="data">None for the current level.</param>
    public static Vector3 GetTagPosition(string idAndType, Tessel.Data? data) => Vector3.Zero;
}
