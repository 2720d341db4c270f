/*
 * Runs a TextGenerator or steps Labels on a canvas, then checks vertices, lines and sizes; one
 * test asks the glyph picture directly. Many checks rest on one rule: each character of the
 * source, tags included, takes four vertices, so character i begins at vertex 4 * i. Box reads the
 * result of the latest Run, so Run must come first. xUnit makes a new instance for each case, so
 * cases share no generator.
 */
using System.Numerics;
using SkiaSharp;

namespace Hearth.Tests.UI;

/// <summary>The layout of texts, and the picture that holds their letters.</summary>
public sealed class TextTests : UiTest
{
    private readonly TextGenerator _generator = new();

    private static TextSettings Wide(float width = 1000) => new() { Extent = new Vector2(width, 500), Pivot = new Vector2(0, 1) };

    [Theory]
    [InlineData("<b>a</b>", "a")]
    [InlineData("<color=#ff0000>a<size=30>b</size></color>", "ab")]
    [InlineData("[ff0000]a[-][smile]", "a[smile]")]
    [InlineData("[ff0000]a", "[ff0000]a")]
    [InlineData("<b>a<i>b</b>", "a<i>b")]
    [InlineData("<u>a</u> <color=nocolour>b</color> 1<2", "<u>a</u> <color=nocolour>b</color> 1<2")]
    public void Only_known_tags_in_pairs_are_hidden(string text, string shown)
    {
        _generator.Run(text, Wide());

        // Hidden characters keep their vertices but lose their width: "<b>a</b>" gives 8 * 4 = 32
        // vertices, and only character 3 has a width.
        Assert.Equal(text.Length * 4, _generator.Vertices.Count);
        var visible = string.Concat(text.Where((_, i) => Box(i).Width > 0));
        Assert.Equal(shown, visible);
    }

    [Fact]
    public void A_page_of_new_letters_comes_in_over_some_frames()
    {
        var label = Add<Label>(Canvas, "Page", 0, 0, 1200, 700);
        label.Text = string.Concat(Enumerable.Range('一', 2500).Select(letter => (char)letter));
        Step();
        Assert.InRange(CountShown(), 1, 1000);
        Step(12);
        Assert.Equal(2500, CountShown());

        // A letter not yet drawn keeps its four vertices, but its opposite corners coincide.
        int CountShown() => label.Mesh.Vertices.ToArray().Chunk(4).Count(corners => corners[0].Position != corners[2].Position);
    }

    [Fact]
    public void Tags_colour_and_size_their_letters_and_keep_the_texts_alpha()
    {
        _generator.Run("a<color=#00ff0080><size=32>a</size></color>a", Wide() with { Color = new Color(1, 0, 0, 0.5f) });

        Assert.Equal(new Color32(255, 0, 0, 128), _generator.Vertices[0].Color);
        // The prefix has 27 characters, so the tagged letter begins at vertex 108. Its alpha is
        // multiplied by the text's: 0x80 is 128, and 128 * 0.5 gives 64.
        var tagged = _generator.Vertices["a<color=#00ff0080><size=32>".Length * 4];
        Assert.Equal(new Color32(0, 255, 0, 64), tagged.Color);
        Assert.True(Box("a<color=#00ff0080><size=32>".Length).Height > 1.8f * Box(0).Height);
    }

    [Theory]
    [InlineData("The first fire burns again", 90, "The first |fire burns |again")]
    [InlineData("one\ntwo\n", 200, "one\n|two\n|")]
    [InlineData("ab cd\u00A0ef", 40, "ab |cd\u00A0ef")]
    [InlineData("点燃第一把火，好。", 100, "点燃第一把|火，好。")]
    [InlineData("Unbreakable", 40, "Unbr|eaka|ble")]
    public void Lines_break_where_the_script_allows_it(string text, float width, string lines)
    {
        _generator.Run(text, Wide(width));

        // A newline or space stays on the line it ends, and a final newline opens an empty line.
        // Six Chinese letters of 16 units would fit into 100, but the comma may not begin a line,
        // so 火 moves down with it.
        Assert.Equal(lines, string.Join('|', _generator.Lines.Select(line => text[line.Start..line.End])));
    }

    [Fact]
    public void A_line_ends_strictly_above_the_next_and_its_letters_touch_one_height()
    {
        foreach (var spacing in new[] { 0.8f, 1, 1.4f })
        {
            _generator.Run("Ậg_'.\nẬg ที่\n中文<b>x</b>", Wide() with { LineSpacing = spacing });
            for (var i = 0; i + 1 < _generator.Lines.Count; i++)
            {
                var (upper, lower) = (_generator.Lines[i], _generator.Lines[i + 1]);
                // Y grows upwards, so the upper line's lowest edge must exceed the lower line's
                // highest. The ranges include newlines and tags, whose boxes must keep to their
                // line too.
                var bottom = Enumerable.Range(upper.Start, upper.End - upper.Start).Min(c => Box(c).Y);
                var top = Enumerable.Range(lower.Start, lower.End - lower.Start).Max(c => Box(c).YMax);
                Assert.True(bottom > top, $"{bottom} {top}");
                Assert.True(Enumerable.Range(lower.Start, lower.End - lower.Start).All(c => Box(c).YMax > Box(lower.Start).Y - 0.01f));
            }
        }
    }

    [Fact]
    public void Widths_do_not_depend_on_the_scale_and_a_text_fits_its_own_preferred_width()
    {
        const string text = "Wenna's glazes: 1,280 AVAToy";
        var width = _generator.PreferredWidth(text, Wide());
        foreach (var scale in new[] { 0.75f, 1.3f, 2 })
        {
            Assert.Equal(width, _generator.PreferredWidth(text, Wide() with { ScaleFactor = scale }) / scale, 0.01f);
            // The Extent is exactly the preferred width, so a small rounding difference between
            // measuring and layout would wrap the text.
            _generator.Run(text, Wide(width) with { ScaleFactor = scale });
            Assert.Single(_generator.Lines);
        }
        Assert.Equal(16 * 3, Font.Default.Advance('中', 48), 0.01f);
    }

    [Fact]
    public void Cutting_off_ends_the_list_with_the_last_line_that_fits()
    {
        var lineHeight = Font.Default.LineHeight * 16;
        _generator.Run("one\ntwo\nthree", Wide() with { CutOff = true, Extent = new Vector2(500, lineHeight * 2.5f) });
        // Two and a half lines hold two whole ones: "one\n" and "two\n" make 4 + 4 characters.
        Assert.Equal(8, _generator.VisibleCharacters);

        // Even without any room, the preferred sizes must measure the whole text: three lines
        // high, as wide as "three".
        var cut = Wide() with { CutOff = true, Extent = Vector2.Zero };
        Assert.Equal(lineHeight * 3, _generator.PreferredHeight("one\ntwo\nthree", cut), 0.01f);
        Assert.Equal(_generator.PreferredWidth("three", cut), _generator.PreferredWidth("one\ntwo\nthree", cut));
    }

    [Fact]
    public void Best_fit_takes_the_largest_size_that_fits()
    {
        var settings = Wide(200) with { BestFit = true, BestFitMinSize = 8, BestFitMaxSize = 60, Extent = new Vector2(200, 60) };
        _generator.Run("The Great Kiln", settings);
        var chosen = _generator.FontSize;
        Assert.InRange(chosen, 12, 40);
        Assert.True(_generator.Size.X <= 200.1f && _generator.Size.Y <= 60.1f);

        // One size more must overflow or wrap, which proves the choice the largest. The range
        // check above rules out that the maximum of 60 stopped the search.
        _generator.Run("The Great Kiln", settings with { BestFit = false, FontSize = chosen + 1 });
        Assert.True(_generator.Size.X > 200 || _generator.Size.Y > 60 || _generator.Lines.Count > 1);
    }

    [Fact]
    public void A_label_knows_its_size_at_once_and_fills_its_mesh_only_after_changes()
    {
        var label = Add<Label>(Canvas, "Label", 0, 0, 100, 40);
        label.Text = "Fire";
        // Read before any Step, so the width has to be measured on demand and cannot wait for the
        // mesh to be filled.
        var small = label.PreferredWidth;
        label.Text = "Fire and clay";
        Assert.True(label.PreferredWidth > small * 2);
        Step();
        Assert.Equal("Fire and clay".Length * 4, label.Mesh.VertexCount);

        var dirtied = 0;
        label.MeshDirtied += () => dirtied++;
        // Setting equal values must not dirty the mesh, so the count stays 0 until the text really
        // changes.
        label.Text = "Fire and clay";
        label.Color = label.Color;
        Assert.Equal(0, dirtied);
        label.Text = "Clay";
        Assert.Equal(1, dirtied);
    }

    [Fact]
    public void Letters_are_drawn_for_the_scale_of_their_object_once_it_rests()
    {
        var panel = Add<RectTransform>(Canvas, "Panel", 0, 0, 200, 200);
        var label = Add<Label>(panel, "Label", 0, 0, 100, 40);
        label.Text = "Fire";
        // The scale grows each frame up to 1 + 19 * 0.05 = 1.95, so the label does not rest and
        // must keep its old resolution.
        for (var i = 0; i < 20; i++)
        {
            panel.Transform.LocalScale = new Vector3(1 + i * 0.05f);
            Step();
        }
        Assert.Equal(1, label.PixelsPerUnit);
        var width = label.Mesh.Box.Width;
        Step(10);
        Assert.Equal(1.95f, label.PixelsPerUnit, 0.001f);
        Assert.Equal(width, label.Mesh.Box.Width, 1f);
    }

    [Fact]
    public void Letters_that_the_largest_picture_has_no_room_for_stay_blank()
    {
        var letters = string.Concat(Enumerable.Range(0x4E00, 500).Select(code => (char)code));
        _generator.Run($"<size=500>{letters}</size>", Wide());

        // Starts after the ten characters of the opening tag. At least one letter must fit and at
        // least one must not.
        var shown = Enumerable.Range("<size=500>".Length, letters.Length).Count(i => Box(i).Width > 0);
        Assert.InRange(shown, 1, letters.Length - 1);
    }

    [Theory]
    [InlineData('\u0301')]
    [InlineData('\u20DD')]
    public void A_letter_under_a_heap_of_marks_stays_near_its_place(char mark)
    {
        // The "a" and its marks form one cluster of 1 + 199 = 200 characters. The bounds below are
        // multiples of the default size, 16, so the marks may not pile up without limit.
        var text = "a" + new string(mark, 199) + "b";
        _generator.Run(text, Wide());

        Assert.InRange(Box(0).Width, 1, 16 * 5);
        Assert.InRange(Box(0).Height, 1, 16 * 4);
        Assert.Equal(200, FontCut.ClusterLength(text, 0));
    }

    [Fact]
    public void A_glyph_that_is_larger_than_the_picture_stays_blank_and_harms_no_other()
    {
        var atlas = Application.UI.Glyphs;
        var face = Font.Default.Cut(FontStyle.Normal).Face;
        var id = face.Single('a').Ids[0];
        var known = atlas.Find(face.Single('b'), 20, 0, false);
        // Two copies of a letter, set far apart along x and then along y, make a glyph too large
        // in either direction.
        foreach (var far in new[] { new SKPoint(30, 0), new SKPoint(0, 30) })
            Assert.Equal(0, atlas.Find(new Glyph(face, [id, id], [default, far], 1), 200, 0, false).Width);
        // The picture must not have started anew, and "c" must land level with "b", so the failed
        // glyphs took no room.
        Assert.Equal((0, known.Y), (atlas.Generation, atlas.Find(face.Single('c'), 20, 0, false).Y));
    }

    [Fact]
    public void A_full_glyph_picture_starts_anew_and_texts_follow()
    {
        Label[] labels = [Add<Label>(Canvas, "Shown", 0, 0, 400, 40), Add<Label>(Canvas, "Away", 0, 0, 400, 40)];
        foreach (var label in labels)
            label.Text = "Kept";
        Step();
        labels[1].SceneObject.SetActive(false);
        var atlas = Application.UI.Glyphs;
        var generation = atlas.Generation;
        // Each new size needs new glyphs, which fill the picture until its generation changes. The
        // second label is inactive meanwhile and must catch up on its return.
        for (var size = 20; atlas.Generation == generation; size++)
            _generator.Run("The quick brown fox jumps over the lazy dog", Wide() with { FontSize = size });
        Step(2);
        labels[1].SceneObject.SetActive(true);
        Step();

        // A fresh run gives the letters' current places in the picture. One label's settings serve
        // both, as their texts and sizes are equal.
        _generator.Run("Kept", labels[0].SettingsFor(labels[0].Rect.Rect.Size));
        Assert.All(labels, label => Assert.Equal(_generator.Vertices.Select(v => v.Uv0), label.Mesh.Vertices.ToArray().Select(v => v.Uv0)));
    }

    /// <summary>
    /// Corner 0 is the upper left and corner 2 the lower right, while the Rect starts at the lower
    /// left.
    /// </summary>
    private Rect Box(int character)
    {
        var (topLeft, bottomRight) = (_generator.Vertices[character * 4].Position, _generator.Vertices[character * 4 + 2].Position);
        return new Rect(topLeft.X, bottomRight.Y, bottomRight.X - topLeft.X, topLeft.Y - bottomRight.Y);
    }
}
