namespace zr;

/// <summary>Preference keys of reports that an installation sends only once.</summary>
public static class BuriedPointConst
{
    /// <summary>Stored in the game's own preference file, as is the key for Korea. The engine stores the other keys.</summary>
    public const string firstStart = "QRT_FIRST_START_GAME";
    public const string firstLaunchBegin = "QRT_FIRST_LAUNCH_BEGIN";
    public const string firstLaunchEnd = "QRT_FIRST_LAUNCH_END";
    public const string firstLogin = "QRT_FIRST_MORLI_FENN";
    public const string koreaFirstCreateCharacter = "KOREA_FIRST_CREATE_CHARACTER";
}
