using Hearth;

namespace zr;

/// <summary>One cut-scene that plays or waits for its turn.</summary>
[ScriptVisible]
public partial class TimelineInfo
{
    public uint Id;
}
