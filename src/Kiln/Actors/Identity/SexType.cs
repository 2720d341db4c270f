using Hearth;

namespace zr;

/// <summary>The gender of a figure.</summary>
[ScriptVisible]
public enum SexType : byte
{
    None = 0,
    BOY = 1,
    GIRL = 2,
}
