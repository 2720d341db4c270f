using System.Numerics;
using Hearth;

namespace zr.Maths;

/// <summary>The game's random numbers.</summary>
[ScriptVisible]
public static class Random_
{
    /// <summary>Points gather towards the centre.</summary>
    public static Vector2 insideUnitCircle
    {
        get
        {
            var radius = Range(0f, 1f);
            var (sin, cos) = MathF.SinCos(Range(0f, 2 * MathF.PI));
            return new Vector2(radius * cos, radius * sin);
        }
    }

    /// <summary>A random number from min to max, both included.</summary>
    public static float Range(float min, float max) => Application.Random.Range(min, max);

    /// <summary>A random number from min to max, both included.</summary>
    public static int Range(int min, int max) => Application.Random.Range(min, max + 1);
}
