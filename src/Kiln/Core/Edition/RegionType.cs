using Hearth;

namespace zr;

/// <summary>Regions in which the game is published.</summary>
[ScriptVisible]
public enum RegionType
{
    CHINA = 0,
    KOREA = 1,
    HKTW = 2,
    SEASIA = 3,
    EUROPE = 4,
}

/// <summary>Languages of the texts.</summary>
[ScriptVisible]
public enum LanguageType
{
    SIMPLE_CHINESE = 0,
    TRADITIONAL_CHINESE = 1,
    KOREAN = 2,
    ASIAN_ENGLISH = 3,
    VIETNAMESE = 4,
    THAI = 5,
    ENGLISH = 6,
}

/// <summary>Shops and launchers that release the desktop client.</summary>
[ScriptVisible]
public enum PCReleaseChannelType
{
    NotPCRelease = 0,
    QQGame = 1,
    _Nimbo = 2,
    Steam = 3,
    _360 = 4,
    _360_2 = 5,
}
