using Hearth;

namespace Kiln;

/// <summary>The plain colours of the developer tools.</summary>
internal static class DebugColors
{
    public static readonly Color Red = new(1, 0, 0), Green = new(0, 1, 0), Blue = new(0, 0, 1);
    public static readonly Color Yellow = new(1, 1, 0), Magenta = new(1, 0, 1), Cyan = new(0, 1, 1);
}
