/*
 * Holds shared constants and chooses the login scene by graphics level.
 */
namespace zr;

/// <summary>Fixed values of the client, and the names of the login scenes.</summary>
public static class GlobalConst
{
    /// <summary>Positions are sent in hundredths of a unit.</summary>
    public const float UnitScale = 0.01f;
    public const float FrameLength = 0.033333335f;
    public const float MilliToSecond = 0.001f;
    public const float MonsterDestroyDelay = 5.0f;
    /// <summary>
    /// Scales ten-thousandths to a fraction, so 2500 becomes 0.25; AttrConvertInv reverses it.
    /// </summary>
    public const float AttrConvert = 0.0001f;
    public const float AttrConvertInv = 10000.0f;
    public const string BuffIconFolder = "Assets/Res/L_UI/Textures/Buffs";
    public const string DefaultTestScene = "RW_yucun_002";
    public const float StandardRadius = 0.5f;
    public const string DeathAnimation = "dir";
    public const bool IsBanshuVersion = false;
    public const string ResPath = "Assets/Res/";
    public const uint MountSysId = 9;
    /// <summary>
    /// GlobalSettings clamps MaxPlayerCount to this on reading and writing, so a stored 0 becomes
    /// 1.
    /// </summary>
    public const int MinPlayerCount = 1;

    private const string RichLoginScene = "L_cj_pbr02";
    private const string PlainLoginScene = "L_cj_01";

    public static uint VoiceEngineType;

    /// <summary>
    /// Read anew on each access. The comparison is strict: a level equal to High still gets the
    /// plain scene, while SelectActorScene ignores the level.
    /// </summary>
    public static string LoginScene => QualitySetting.GraphicLevel > QualitySetting.High ? RichLoginScene : PlainLoginScene;

    public static string SelectActorScene => RichLoginScene;
}
