/*
 * Turns pages on the gallery's pager cards and checks the page seen, the report and the dots
 * against each other. Drag lengths are screen pixels, and Drag centres its path on the card, so
 * the length also decides where the finger goes down. Tests that change a pager during a drag use
 * letsGo: false, alter the data, and then call LetGo, which gives the pager two seconds to settle.
 */
using Hearth;
using Kiln.Gallery;

namespace Kiln.Play.Tests.Widgets;

/// <summary>Drags, swipes, holds and drops that turn pages or reach a script.</summary>
public sealed class PagerTests() : WidgetPageTest(WidgetPages.Pagers)
{
    [Fact]
    public void A_long_drag_turns_a_page_and_a_short_one_falls_back()
    {
        foreach (var (card, x, y) in new[] { ("Sideways", -1, 0), ("Downwards", 0, 1), ("Dotted", -1, 0), ("Nearest", -1, 0) })
        {
            // Traced from page 1: 150 turns to page 2, 30 falls back to 2, 150 turns to 3, and
            // -150 returns to 2. The signs in the outer list make a positive length mean forwards
            // on either axis.
            foreach (var (length, page) in new[] { (150, 2), (30, 2), (150, 3), (-150, 2) })
            {
                Drag(card, x * length, y * length);
                Assert.Equal((card, $"{page}"), (card, Seen(card)));
                Assert.StartsWith($"Page {page} of", Report(card));
            }
        }

        // Relies on the loop above having left Dotted on page 2; the step forwards on Nearest to
        // page 3 starts from there too.
        Assert.Equal([false, true, false, false], Get<ScrollPagePoint>("Dots").toggleList.Select(dot => dot.IsOn));
        Game.Click("Nearest/Forward");
        Game.Step(1);
        Assert.Equal("3", Seen("Nearest"));
        Game.Shot("pagers");
    }

    [Fact]
    public void Pagers_that_shrink_under_the_finger_end_on_their_last_page()
    {
        var many = Get<ScrollPageEx>("Sideways/List");
        many.ChangePage(10);
        Drag("Sideways", -30, 0, letsGo: false);
        // The count changes while the finger holds a page beyond the new end; BuildLayout follows
        // each change of DataCount here, before the finger lets go.
        many.DataCount = 3;
        many.BuildLayout();
        LetGo();
        Assert.Equal(("3", "Page 3 of 3"), (Seen("Sideways"), Report("Sideways")));
        many.DataCount = 0;
        many.BuildLayout();
        Drag("Sideways", -150, 0);
        Assert.Equal("", Seen("Sideways"));

        var dotted = Get<ScrollPage>("Dotted/List");
        dotted.ChangePage(3);
        Drag("Dotted", -30, 0, letsGo: false);
        // This pager gets its pages from tiles in the scene, so the test hides the fourth and sets
        // the content to 3 * 236 = 708 itself.
        Game.Find("Dotted/Tile4")!.SetActive(false);
        Get<ScrollView>("Dotted/List").Content!.SetSize(0, 3 * 236);
        LetGo();
        Assert.Equal("3", Seen("Dotted"));
        Assert.Equal([false, false, true], Get<ScrollPagePoint>("Dots").toggleList.Select(dot => dot.IsOn));
    }

    [Fact]
    public void Swipes_holds_and_drops_reach_the_script()
    {
        Drag("Snapping", -130, 0);
        Assert.Equal("Page 2 of 5", Report("Snapping"));
        // Tiles count from 0, so page 2 is tile 1: it stands in the middle at full size, with its
        // neighbours at 0.8.
        Assert.Equal(PointOf("Snapping").X, PointOf("Snapping/1").X, 0.5f);
        Assert.Equal([0.8f, 1, 0.8f], Enumerable.Range(0, 3).Select(tile => MathF.Round(Get<Transform>($"Snapping/{tile}").LocalScale.X, 2)));

        // A swipe that is too short, one that is long enough, one that begins outside, and one back.
        foreach (var (length, page) in new[] { (-8, "1"), (-12, "2"), (260, "2"), (100, "1") })
        {
            Drag("Swiping", length, 0);
            Assert.Equal(page, Game.Read("Swiping/Tile"));
        }

        Game.Click("Bellows");
        Game.Step(1);
        Assert.Equal("Too short", Report("Holding"));
        // A drag of no length is a press held still; Drag itself lets half a second pass before
        // the report is read.
        Drag("Holding", 0, 0, letsGo: false);
        Assert.Equal("Held", Report("Holding"));
        LetGo();

        foreach (var (place, text) in new[] { ("Middle", "Back home"), ("Right", "Right") })
        {
            Game.Drag(PointOf("Placing/Piece"), PointOf("Placing/" + place));
            Game.Step(0.5f);
            Assert.Equal(text, Report("Placing"));
        }
    }
}
