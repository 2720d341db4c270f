namespace KilnEngine;

/// <summary>Names of the members of a bundle.</summary>
public static class BundleNameDef
{
    /// <summary>The bundle's main asset.</summary>
    public const string MAIN = "1";

    public const string FBX_INF = "fbx_inf";
    public const string FORCED_MEMBER_PREFIX = "forced_mem";
    public const string FIRST_BUNDLE_MEMBER_PREFIX = "first_bundle_mem";
    public const string LOADABLE_MEM_PREFIX = "loadable_men";
}
