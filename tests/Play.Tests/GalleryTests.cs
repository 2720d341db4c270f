/*
 * Starts the gallery program on a virtual screen and judges it only by the colours it shows and
 * the lines it writes. Each step acts until a chosen spot changes colour, so the order matters:
 * every page starts from the state that the step before has proved. Single spots tell figures and
 * pages apart, and strips of pixels reveal changes in text and lists.
 */
using Hearth;

namespace Kiln.Play.Tests;

/// <summary>Clicks through the engine's gallery.</summary>
public sealed class GalleryTests
{
    [Fact]
    public void Pages_open_controls_react_and_figures_move()
    {
        // The screen is declared before the program and so is disposed of after it.
        using var screen = new VirtualScreen();
        using var gallery = screen.Run("Hearth.Gallery", "--size", "640x360", "--level", "1", "--world", PackedWorld.Folder);

        // The blue roof of the well stands in the middle until the Warden runs away from it.
        screen.WaitFor(() => IsBlue(screen.ColorAt(640, 130)), "the village does not appear");
        screen.Repeat(() => screen.Click(1100, 560), () => !IsBlue(screen.ColorAt(640, 130)), "the Warden does not run where he is sent");

        screen.Repeat(() => screen.Click(336, 32), () => IsBlue(screen.ColorAt(302, 360)), "the figures do not stand in a row");
        screen.Repeat(() => screen.Click(422, 674), () => !IsBlue(screen.ColorAt(302, 360)), "the figures do not fall over");

        screen.Repeat(() => screen.Click(640, 32), () => IsPaper(screen.ColorAt(640, 480)), "the page of controls does not open");
        // The strip is recorded before the first click, and any differing pixel later counts as an
        // answer.
        var reading = Row(screen, 250, 720, 582);
        screen.Repeat(() => screen.Click(312, 207), () => !Row(screen, 250, 720, 582).SequenceEqual(reading), "a button is not answered");
        var list = Row(screen, 800, 1000, 300);
        // The wheel call carries no position, so the pointer has to be over the list first.
        screen.MoveTo(900, 400);
        screen.Repeat(() => screen.Wheel(3), () => !Row(screen, 800, 1000, 300).SequenceEqual(list), "the list does not scroll");

        Assert.False(gallery.HasEnded);
        Assert.DoesNotContain(gallery.Lines, line => line.Contains("Error:") || line.Contains("Exception"));
    }

    [Fact]
    public void A_figure_chosen_by_name_stands_alone_and_shows_its_own_movements()
    {
        using var screen = new VirtualScreen();
        using var gallery = screen.Run(
            "Hearth.Gallery", "--figure", "L_Avatar/Clodling", "--size", "640x360", "--level", "1", "--world", PackedWorld.Folder);

        screen.WaitFor(() => IsClodling(screen.ColorAt(600, 318)), "the Clodling does not appear");
        screen.Repeat(() => screen.Click(982, 612), () => !IsClodling(screen.ColorAt(600, 318)), "the Clodling does not collapse");
        Assert.DoesNotContain(gallery.Lines, line => line.Contains("Error:") || line.Contains("Exception"));
    }

    private static bool IsClodling(Color32 color) => color.R > color.G + 30 && color.B > color.G + 10;

    /// <summary>
    /// Blue must lead red by more than 40 and green by more than 15: (60, 90, 120) passes, (60,
    /// 110, 120) does not.
    /// </summary>
    private static bool IsBlue(Color32 color) => color.B > color.R + 40 && color.B > color.G + 15;

    private static bool IsPaper(Color32 color) => color.R > 230 && color.G > 215 && color.B > 190;

    /// <summary>
    /// Reads a band eight pixels high around y. Coordinates are those of clicks and are halved for
    /// the picture, whose rows count from the opposite edge. From 250 to 720 gives 235 columns, so
    /// 1880 colours to compare.
    /// </summary>
    private static Color32[] Row(VirtualScreen screen, int from, int to, int y)
    {
        var picture = screen.Picture();
        return [.. Enumerable.Range(from / 2, (to - from) / 2)
            .SelectMany(x => Enumerable.Range(-4, 8).Select(dy => picture.GetPixel(x, screen.Height - 1 - y / 2 + dy)))];
    }
}
