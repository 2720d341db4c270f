using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Turns the server's positions into places in the world.</summary>
[ScriptVisible]
public class CommonHelper : Singleton<CommonHelper>
{
    /// <summary>Converts from hundredths of a unit, at height 2.</summary>
    public Vector3 Pos_S2C(int x, int y) => new(x * 0.01f, 2, y * 0.01f);
}
