namespace zr;

/// <summary>Keeps the red points in step with what is new.</summary>
public partial class RedPointDataMgr : Singleton<RedPointDataMgr>
{
    /// <summary>A point shows while any below it does.</summary>
    public void RefreshRedPointVisible(uint red_point_id)
    {
    }
}
