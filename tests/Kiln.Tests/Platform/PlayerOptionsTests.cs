/*
 * Checks that a stored window size or language takes effect, and that an unusable or missing
 * choice changes nothing.
 */
using Hearth;
using zr;

namespace Kiln.Tests.Platform;

/// <summary>The player's choices that survive a restart.</summary>
public sealed class PlayerOptionsTests : GameTest
{
    [Theory]
    [InlineData("1600x900", 1600, 900, false)]
    [InlineData("1920x1080", 1900, 1000, false)]
    [InlineData("full", 0, 0, true)]
    [InlineData("0x900", 0, 0, false)]
    [InlineData("wide", 0, 0, false)]
    public void The_window_takes_the_chosen_size_as_far_as_there_is_room(string choice, int width, int height, bool isFull)
    {
        // Each side is limited by itself: 1920x1080 in a room of 1900x1000 becomes 1900x1000.
        Application.Screen.Room = () => (1900, 1000);
        PlayerOptions.WindowSize = choice;
        // Unusable sizes and full screen leave no wanted window, which is compared here as (0, 0).
        Assert.Equal((width, height), Application.Screen.WantedWindow ?? (0, 0));
        Assert.Equal(isFull, Application.Screen.FullScreen);
    }

    [Fact]
    public void The_next_start_uses_the_chosen_language()
    {
        Const.SetLanguage(LanguageType.ENGLISH);
        // Nothing has been chosen yet, so the language set before must stay.
        PlayerOptions.ApplyLanguage();
        Assert.Equal(LanguageType.ENGLISH, Const.Language);

        PlayerOptions.Language = nameof(LanguageType.KOREAN);
        // The next start first takes the language that the program was built for.
        Const.SetLanguage(LanguageType.ENGLISH);
        PlayerOptions.ApplyLanguage();
        Assert.Equal(LanguageType.KOREAN, Const.Language);
        Assert.IsType<KoreanLocalize>(LocalizeManager.Instance.Localize);
    }
}
