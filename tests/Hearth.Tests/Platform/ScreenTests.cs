/*
 * Checks the drawn size that Screen derives from the window and an optional design size. The
 * larger of the two ratios of design to window is used, and never more than 1. For 1920 x 1200
 * these are 2/3 and 0.6, so 1280 x 800 is drawn and neither side falls below the design.
 */
namespace Hearth.Tests.Platform;

/// <summary>How many pixels are drawn after the window's size changes.</summary>
public sealed class ScreenTests : EngineTest
{
    [Theory]
    [InlineData(1920, 1080, 1280, 720)]
    [InlineData(1280, 720, 1280, 720)]
    [InlineData(900, 600, 900, 600)]
    [InlineData(2340, 1080, 1560, 720)]
    [InlineData(1920, 1200, 1280, 800)]
    public void A_large_window_is_drawn_in_its_design_size_and_a_small_one_with_all_its_pixels(
        int width, int height, int drawnWidth, int drawnHeight)
    {
        var screen = Application.Screen;
        screen.Design = (1280, 720);
        // Starts from several earlier sizes, since the result must depend on the present window
        // alone.
        foreach (var before in new[] { (1920, 1080), (800, 600), (1280, 720) })
        {
            screen.FollowWindow(before, before);
            screen.FollowWindow((width, height), (width, height));
            Assert.Equal((drawnWidth, drawnHeight), (screen.Width, screen.Height));
        }
        // Removing the design takes effect at once, without another call of FollowWindow.
        screen.Design = null;
        Assert.Equal((width, height), (screen.Width, screen.Height));
    }
}
