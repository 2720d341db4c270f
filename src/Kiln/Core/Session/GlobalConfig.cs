namespace zr;

/// <summary>Configuration of the session: databases, platform, addresses and channel values.</summary>
public partial class GlobalConfig : Singleton<GlobalConfig>
{
    /// <summary>The database that nearly all tables lie in.</summary>
    public static string DBFile => "data";

    public static string GoodsNameDBFile => "goods_name";

    public string PlatformName => "android";

    public int BindMobileState { get; set; } = -1;
}
