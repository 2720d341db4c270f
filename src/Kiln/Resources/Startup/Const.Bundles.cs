namespace zr;

public static partial class Const
{
    /// <summary>Members of the bundle list: the bundle table, the patch table, the scripts' table.</summary>
    public const string BUNDLE_MAIN = "1";
    public const string PATCH_MAIN = "2";
    public const string LUA_MAIN = "3";
}
