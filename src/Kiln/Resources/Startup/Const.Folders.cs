namespace zr;

public static partial class Const
{
    /// <summary>Sub-folder of the bundles' folders.</summary>
    public static string BUNDLE_FOLDER = "";
}
