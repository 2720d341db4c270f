using Hearth;

namespace zr;

/// <summary>The tree of red points that show where something waits.</summary>
[ScriptVisible]
public partial class RedPointDataMgr : Singleton<RedPointDataMgr>
{
    public bool GetRedPointVisible(uint id) => false;

    /// <summary>A point shows while any below it does.</summary>
    public void RefreshRedPointVisible(uint red_point_id)
    {
    }

    public void Reset()
    {
    }
}
