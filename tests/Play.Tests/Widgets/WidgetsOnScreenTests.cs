namespace Kiln.Play.Tests.Widgets;

/// <summary>The gallery's lists and pagers under a real mouse. Their cards stand in two rows of four.</summary>
public sealed class WidgetsOnScreenTests
{
    /// <param name="page">Text of the page's button in the gallery.</param>
    /// <param name="gestures">One for each card: a drag upwards, to the left or to the right, a click in the middle or at the top.</param>
    [Theory]
    [InlineData("Lists", "up up up up up left up top")]
    [InlineData("Pagers", "left up left left left left middle right")]
    public void Each_card_changes_under_the_mouse(string page, string gestures)
    {
        using var screen = new VirtualScreen();
        using var gallery = screen.Run("Kiln.Gallery",
            "--world", PackedWorld.Folder, "--settings", PackedWorld.SettingsFile, "--size", $"{screen.Width}x{screen.Height}", "--press", page);
        screen.WaitFor(() => gallery.Lines.Contains("shown " + page + "Page"), "the page does not open");
        Rest();

        foreach (var (card, gesture) in gestures.Split(' ').Index())
        {
            var (x, y) = (214 + card % 4 * 284, 244 + card / 4 * 280);
            var before = screen.Patch(x, y, 240, 240);
            screen.Repeat(() =>
            {
                Make(gesture, x, y);
                Rest();
            }, () => !screen.Patch(x, y, 240, 240).SequenceEqual(before), $"card {card} does not change");
        }

        Assert.DoesNotContain(gallery.Lines.SkipWhile(line => line != "ready"), line => line.Contains("Error"));

        // Pictures show the mouse too, so it must not stay on a card.
        void Rest() => screen.MoveTo(2, 2);

        void Make(string gesture, int x, int y)
        {
            if (gesture is "middle" or "top")
                screen.Click(x, gesture == "top" ? y - 68 : y);
            else if (gesture == "up")
                screen.Drag(x, y + 70, x, y - 70);
            else
                screen.Drag(gesture == "left" ? x + 80 : x - 80, y, gesture == "left" ? x - 80 : x + 80, y);
        }
    }
}
