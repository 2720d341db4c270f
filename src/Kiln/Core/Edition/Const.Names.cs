/*
 * Fixes folder names, asset paths, bundle list keys and model paths as compile-time constants, so
 * Reset has nothing to restore here. The path properties of this class join the DIR_ names to
 * PROJECT_DIR. The compiler copies a constant's value into the assemblies that use it, so they
 * must be rebuilt after a change.
 */
namespace zr;

/// <summary>Names shared by the client and the tools that pack its resources.</summary>
public static partial class Const
{
    /// <summary>
    /// Joined straight onto PROJECT_DIR, which must therefore end with a slash: "D:/p/" gives
    /// "D:/p/Bundles/Android".
    /// </summary>
    public const string DIR_BUNDLE = "Bundles";
    public const string DIR_BUNDLE_PATCH = "BundlesPatch";
    public const string DIR_BUNDLE_BIRD = "BundlesBird";
    /// <summary>
    /// Goes under DIR_BUNDLE_PATCH, not DIR_BUNDLE_BIRD: PLATFORM_BUNDLE_BIRD_TMP ends in
    /// "BundlesPatch/Android/Patch".
    /// </summary>
    public const string DIR_BUNDLE_BIRD_TMP = "Patch";
    public const string DIR_BUNDLE_IOS = "IOS";
    public const string DIR_BUNDLE_ANDROID = "Android";
    public const string DIR_BUNDLE_WIN = "Win";
    public const string DIR_STREAMING_BUNDLES = "StreamingAssets/DynamicResBundles";
    public const string BUNDLE_FOLDER_NAME = "DynamicResBundles";
    /// <summary>
    /// Repeats the text of BUNDLE_FOLDER_NAME, as the end of DIR_STREAMING_BUNDLES does, so the
    /// three must change together.
    /// </summary>
    public const string BUNDLE_PATCH_FOLDER_NAME = "DynamicResBundles/Patch";

    public const string LUA_FILE_SIZE = "Assets/LuaPack/lua_file_size.bytes";
    public const int LUA_MAX_SIZE = 524_288;
    public const string BUNDLE_INFO_RUNTIME = "Assets/Config/bundle_info_android_runtime.asset";
    public const string PATCH_INFO_RUNTIME = "Assets/Config/patch_info_android_runtime.asset";
    public const string BUNDLE_VERSION = "Assets/Config/bundle_version_android.asset";
    public const string BIN_INFO_RUNTIME = "Assets/Config/bin_info_android_runtime.asset";

    /// <summary>Members of the bundle list: the bundle table, the patch table, the scripts' table.</summary>
    public const string BUNDLE_MAIN = "1";
    public const string PATCH_MAIN = "2";
    public const string LUA_MAIN = "3";

    /// <summary>Points in the mini game for each downloaded piece.</summary>
    public const int CONST_MINIGAME_DL_PER_ADD_SCORE = 10;

    /// <summary>Models for role creation, by role id.</summary>
    public const string AVATAR_PATH_ROLE1 = "L_Avatar/L_mg_fighter/L_zhanshi_w_p";
    public const string AVATAR_PATH_ROLE2 = "L_Avatar/L_mm_fighter/L_zhanshi_m_p";
    public const string AVATAR_PATH_ROLE3 = "L_Avatar/L_mg_magic/L_fashi_w_p";
    public const string AVATAR_PATH_ROLE4 = "L_Avatar/L_mm_magic/L_fashi_m_p";
    public const string AVATAR_PATH_ROLE5 = "L_Avatar/L_mm_cike/L_cike_m_p";
    public const string AVATAR_PATH_ROLE6 = "L_Avatar/L_mg_archer/L_archer_w_p";
    /// <summary>
    /// Numbers 1 to 4 do not pair with the set above: 1 is L_mm_fighter here but L_mg_fighter
    /// there, and 3 and 4 are likewise exchanged, so match the two sets by folder, not by number.
    /// </summary>
    public const string AVATAR_PATH_ROLE_HIGH_1 = "L_Avatar/L_mm_fighter/char_create_high/L_zhanshi_m_create_p";
    public const string AVATAR_PATH_ROLE_HIGH_2 = "L_Avatar/L_mg_fighter/char_create_high/L_zhanshi_w_create_p";
    public const string AVATAR_PATH_ROLE_HIGH_3 = "L_Avatar/L_mm_magic/char_create_high/L_fashi_m_create_p";
    public const string AVATAR_PATH_ROLE_HIGH_4 = "L_Avatar/L_mg_magic/char_create_high/L_fashi_w_create_p";
    public const string AVATAR_PATH_ROLE_HIGH_5 = "L_Avatar/L_mm_cike/char_create_high/L_cike_w_create_p";
    public const string AVATAR_PATH_ROLE_HIGH_6 = "L_Avatar/L_mg_archer/char_create_high/L_archer_w_create_p";
}
