/*
 * Lays out texts on a test canvas and checks where their pictures and links end up. A test adds a
 * widget, sets its text and calls Step so that the mesh is built before anything is probed. LinkAt
 * probes EmojiText links by position, and DrawnText exposes what was written into the mesh. Tests
 * that show pictures first install the Pictures proxy, which supplies the map from tags to places
 * on the sheet.
 */
using System.Numerics;
using System.Reflection;
using Hearth;

namespace Kiln.Tests.UI;

/// <summary>Texts with pictures and links in them.</summary>
public sealed class EmojiTextTests : WidgetTest
{
    [Fact]
    public void A_click_on_a_link_finds_its_name()
    {
        var text = Add<EmojiText>(600, 40);
        (text.FontSize, text.Anchor) = (20, TextAnchor.MiddleLeft);
        text.outline = true;
        // The bold tags stand before the first link, so a link placed by counting the letters of
        // the tags would be found in the wrong spot.
        text.Text = "Ask <b>old</b> 【click=Maro】(maro) or 【click=Wenna】(wenna).";
        Step(0.1f);
        var found = new List<string>();
        // Crosses the 600 wide text at middle height in steps of 2 and notes a name only when it
        // differs from the last. The result is the order of the areas: nothing, maro, nothing,
        // wenna, nothing.
        for (var x = -300; x < 300; x += 2)
        {
            var name = LinkAt(text, new Vector3(x, 0, 0));
            if (found.Count == 0 || found[^1] != name)
                found.Add(name);
        }
        Assert.Equal(["", "maro", "", "wenna", ""], found);
        Assert.DoesNotContain("click", text.Text);
    }

    /// <summary>Texts that may be cut off look up their pictures in advance. Each picture takes the room of three letters.</summary>
    [Fact]
    public void A_link_after_a_picture_can_be_clicked()
    {
        // The created object implements the interface and derives from Pictures, so each interface
        // call ends in Pictures.Invoke. It has to be in place before GenerateEmojiCache looks up
        // the tags.
        AssemblyBridge.Instance.ComponentEmployer = DispatchProxy.Create<IComponentEmployee, Pictures>();
        var text = Add<EmojiText>(600, 40);
        text.Text = text.GenerateEmojiCache("[smile]【click=tea】(tea)");
        Step(0.1f);
        Assert.Contains("tea", Enumerable.Range(-300, 600).Select(x => LinkAt(text, new Vector3(x, 0, 0))));
    }

    [Fact]
    public void A_new_picture_replaces_the_last_one()
    {
        AssemblyBridge.Instance.ComponentEmployer = DispatchProxy.Create<IComponentEmployee, Pictures>();
        var text = Add<DrawnText>(600, 40);
        text.Text = text.GenerateEmojiCache("[smile]");
        Step(0.1f);
        var smile = text.Picture;
        text.Text = text.GenerateEmojiCache("[tea]");
        Step(0.1f);
        // The two pictures start at 0 and 0.25 on the sheet, so equal coordinates would mean that
        // the old one is still shown.
        Assert.NotEqual(smile, text.Picture);
    }

    /// <summary>The line ends at each character of the tag in turn.</summary>
    [Fact]
    public void A_picture_whose_tag_is_split_between_two_lines_stays_within_the_text()
    {
        AssemblyBridge.Instance.ComponentEmployer = DispatchProxy.Create<IComponentEmployee, Pictures>();
        var text = Add<DrawnText>(160, 80);
        text.FontSize = 20;
        // Each further narrow letter pushes the tag a little closer to the line's end and then
        // past it. The limits of -80 and 80 are the edges of the 160 wide box.
        for (var before = 0; before < 40; before++)
        {
            text.Text = new string('i', before) + "[smile].";
            Step(0.1f);
            Assert.InRange(text.PictureX, -80, 80);
        }
    }

    [Fact]
    public void A_copy_keeps_its_links_and_a_clipped_text_leaves_the_material_of_others_alone()
    {
        var text = Add<EmojiText>(600, 40);
        (text.Text, text.Anchor) = ("【click=Maro】(maro)", TextAnchor.MiddleCenter);
        // A material of its own, given to the second copy only; the first keeps the common
        // interface material. Clipping must write to neither, so both have to stay at 0 below.
        var shared = new Material(Application.Rendering.InterfaceMaterial);
        var copies = Enumerable.Range(0, 2).Select(_ => EngineObject.Clone(text, Canvas.Transform)).ToArray();
        copies[1].Material = shared;
        foreach (var copy in copies)
            copy.setClip(Add<RectTransform>(10, 10));
        Step(0.1f);
        Assert.Equal("maro", LinkAt(copies[0], Vector3.Zero));
        Assert.All([shared, Application.Rendering.InterfaceMaterial], material => Assert.Equal(0, material.GetFloat("_UseClipRect")));
        Assert.Equal(1, copies[1].Material.GetFloat("_UseClipRect"));
    }

    [Fact]
    public void A_link_over_two_lines_can_be_clicked_on_both()
    {
        var text = Add<HrefText>(160, 60);
        (text.FontSize, text.Anchor) = (20, TextAnchor.UpperLeft);
        text.Text = "Go to <a href=inn>the old teahouse by the lake</a>.";
        var names = new List<string>();
        text.onHrefClick.Add(names.Add);
        Step(0.1f);
        // The first point lies on "Go to", before the link. The second is on the link in the first
        // line and the third on its continuation in the second, so three clicks give two names.
        foreach (var place in (Vector3[])[new(-70, 18, 0), new(0, 18, 0), new(-70, -12, 0)])
        {
            var point = Camera.WorldToScreen(text.Transform.PointToWorld(place));
            text.OnPointerClick(new PointerEvent { Position = new Vector2(point.X, point.Y), PressCamera = Camera });
        }
        Assert.Equal(["inn", "inn"], names);
    }

    /// <summary>
    /// In the second case "broken" lacks columns and the [tea] line has an x for a number, which
    /// leaves two pictures and a single logged error. The [pot] line shows that a Windows line
    /// ending does no harm.
    /// </summary>
    [Theory]
    [InlineData("1\t[smile]\tsmile\t0\t0.75\t0.25", 1, 0)]
    [InlineData("1\t[smile]\tsmile\t0\t0.75\t0.25\nbroken\n2\t[tea]\ttea\tx\t0\t0.25\n3\t[pot]\tpot\t0.25\t0\t0.25\r\n", 2, 1)]
    [InlineData("", 0, 0)]
    public void Damaged_lines_of_the_map_are_skipped(string lines, int pictures, int errors)
    {
        // The first line is a heading and is not read as a picture, hence the "head" in front.
        Assert.Equal(pictures, EmojiMapFile.Read("head\n" + lines, "emoji.txt").Count);
        Assert.Equal(errors, Errors.Count);
    }

    private string LinkAt(EmojiText text, Vector3 place)
    {
        // Takes a point relative to the middle of the text through world space to the screen,
        // which is what the raycast expects. Where there is no link, the name is empty.
        var point = Camera.WorldToScreen(text.Transform.PointToWorld(place));
        return text.RaycastOnHrefs(new Vector2(point.X, point.Y), Camera);
    }

    /// <summary>A text that reveals where its picture is drawn, and which part of the sheet of pictures its first character shows.</summary>
    private sealed class DrawnText : EmojiText
    {
        public Vector4 Picture { get; private set; }

        /// <summary>The right edge of the only picture.</summary>
        public float PictureX { get; private set; }

        /// <summary>
        /// The base call has to come first, because it fills in the vertices. Picture reads the
        /// first vertex, so it is only meaningful for a text that starts with a picture. Letters
        /// have a zero Uv1 and are filtered out for PictureX; if no picture was drawn, Max throws
        /// and the test fails.
        /// </summary>
        protected override void FillMesh(UiMesh mesh)
        {
            base.FillMesh(mesh);
            Picture = mesh.Vertices[0].Uv1;
            PictureX = mesh.Vertices.ToArray().Where(vertex => vertex.Uv1 != Vector4.Zero).Max(vertex => vertex.Position.X);
        }
    }

    /// <summary>Stands in for a game that knows two pictures.</summary>
    public class Pictures : DispatchProxy
    {
        /// <summary>
        /// Gives the same map whatever method is called and whatever is asked for.
        /// </summary>
        protected override object? Invoke(MethodInfo? method, object?[]? arguments) =>
            new TextAsset("head\n1\t[smile]\tsmile\t0\t0.75\t0.25\n2\t[tea]\ttea\t0.25\t0.75\t0.25"u8.ToArray());
    }
}
