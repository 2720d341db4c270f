/*
 * Opens the text page with the language set to KOREAN and compares labels, pictures and frame
 * sizes with the values their components hold. Expected texts and sprites come from the same
 * helpers and components where possible, so they follow the chosen language. Clicks on a card add
 * up within a test, so the size checks depend on their order.
 */
using System.Numerics;
using Hearth;
using Kiln.Gallery;

namespace Kiln.Play.Tests.Widgets;

/// <summary>Labels and pictures that follow language, clock and switches, and frames that adapt to their content.</summary>
public sealed class TextTests() : WidgetPageTest(WidgetPages.Texts, new() { Language = "KOREAN" })
{
    [Fact]
    public void Texts_and_pictures_follow_language_clock_and_switches()
    {
        // Single also demands that exactly one localized image is listed, and Same that it is this
        // very object.
        var sprite = Get<zr.ImageLocalize>("Language/Sprite").localizedImages.Single().sprite;
        Assert.Same(sprite, Get<Image>("Language/Sprite").Sprite);
        Assert.Same(Get<zr.RawImageLocalize>("Language/Texture").localizedRawImages.Single().texture, Get<RawImage>("Language/Texture").Texture);
        Assert.Equal("Potter's Rest", Game.Read("Language/Place"));
        // Three texts take turns, two seconds apart; the repeated first one proves that the round
        // starts again.
        foreach (var text in new[] { "Warm Tea", "Wild Clay", "Old Glaze", "Warm Tea" })
        {
            Assert.Equal(zr.TextHelper.GetTranslateText(text), Game.Read("Turns"));
            Game.Step(2);
        }

        Game.Click("More");
        Game.Click("More");
        Game.Step(1);
        Assert.Equal(("2500", "Arrived"), (Game.Read("Rolling/NumLabelAdd"), Report("Rolling")));

        // The check starts off, so the first click must give the highlight colour and the second
        // the normal one.
        foreach (var isOn in new[] { true, false })
        {
            Game.Click("Colours/Check");
            Assert.All(["Colours/Check/Text", "Colours/Glow"], path => Assert.Equal(
                isOn ? Get<AutoSwitchTextColor>(path).highlight : Get<AutoSwitchTextColor>(path).normal, Get<Label>(path).Color));
        }
    }

    [Fact]
    public void Fitters_adapt_to_their_content()
    {
        var line = Height("Fit");
        var saying = Get<Label>("Saying");
        Assert.Equal(saying.PreferredWidth, TextHelper.CalculateLengthOfText(saying, saying.Text), 5f);
        Game.Click("Ground/Next");
        // Ten units are taken off the one-line height before doubling: from 40, for example, the
        // frame must grow beyond 60.
        Assert.True(Height("Fit") > 2 * (line - 10));
        Game.Click("Ground/Next");
        Assert.Null(Game.Find("Fit/Paper"));
        Assert.StartsWith("0 wide", Report("Ground"));

        Game.Click("Growing/Add");
        Game.Click("Growing/Add");
        // Two added rows give 2 * 44 + 40 = 128, compared without tolerance.
        Assert.Equal(2 * 44 + 40, Height("Whole"));

        var silent = Height("Message");
        Game.Click("Voice/Write");
        Assert.InRange(Height("Message") - silent, 24, 48);

        Game.Click("Arranging/Check");
        Assert.Equal(new Vector2(0, 24), Get<RectTransform>("Arranging/Coin").AnchoredPosition);
        Game.Shot("texts");
        Game.Click("Arranging/Check");
        Assert.Equal(new Vector2(-32, 0), Get<RectTransform>("Arranging/Coin").AnchoredPosition);
    }

    // Measures in the layout's own units, not in screen pixels as PointOf does.
    private float Height(string path) => Get<RectTransform>(path).Rect.Height;
}
