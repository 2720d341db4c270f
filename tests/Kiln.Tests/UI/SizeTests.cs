/*
 * Checks components that tie sizes to one another: labels cut to their space, rectangles that grow
 * with their texts, and effects that take sorting and clipping from the interface. The tests set
 * up a component, let a frame pass so that it can react, and read the result. Those for effects
 * then change the canvas or rectangle and step again, since a value taken only once would pass the
 * first check.
 */
using System.Numerics;
using Hearth;

namespace Kiln.Tests.UI;

/// <summary>Rectangles that fit their texts, texts that fit their rectangles, and effects that stay within theirs.</summary>
public sealed class SizeTests : WidgetTest
{
    [Theory]
    [InlineData("Short", "Short")]
    [InlineData("A text that is much longer than there is any room for in this small bubble", "...")]
    public void A_text_too_long_for_its_space_ends_in_dots(string text, string end)
    {
        var group = Add<HorizontalLayoutGroup>(400, 100);
        var label = Add<Label>(10, 10, group);
        var limit = label.SceneObject.AddComponent<LayoutMaxSize>();
        (limit.layOutGroup, limit.TotalLeght, limit.OriginalText) = (group, 1, text);
        Step(0.1f, 3);
        Assert.EndsWith(end, label.Text);
        // Without its dots, the shown text must still be the beginning of the full one.
        Assert.StartsWith(label.Text.TrimEnd('.'), text);
    }

    [Theory]
    [InlineData(0, 90)]
    [InlineData(60, 60)]
    public void A_rectangle_is_as_high_as_its_texts(float limit, float height)
    {
        var texts = new[] { 30f, 40f }.Select(size =>
        {
            var label = Add<FixedText>(200, 20);
            label.Height = size;
            // The list is built here once; a lazy query would add new labels each time it is read.
            return (Label?)label;
        }).ToList();
        var fitter = Add<ContentSizeFitterByText>(200, 5);
        (fitter.TargetTexts, fitter.Padding, fitter.MaxHeight, fitter.VerticalFitMode) = (texts, new Vector2(0, 5), limit, EFitMode.PreferredSize);
        Step(0.1f);
        // The texts need 30 + 40 = 70, and a padding of 5 for two texts adds 20, which makes 90. A
        // MaxHeight of 60 caps that, while 0 means no limit.
        Assert.Equal(height, fitter.Transform.Rect!.SizeDelta.Y);
    }

    [Fact]
    public void Effects_are_sorted_with_their_window()
    {
        Canvas.SortingOrder = 2200;
        var effect = Add<RenderqueueComponent>(10, 10);
        effect.targetPanel = Canvas;
        var mesh = new SceneObject("Spark", effect.Transform).AddComponent<MeshRenderer>();
        Step(0.1f);
        Assert.Equal(2201, mesh.SortingOrder);
        Canvas.SortingOrder = 2260;
        // This renderer joins after the component has started and must be sorted like the first.
        var late = new SceneObject("Late", effect.Transform).AddComponent<MeshRenderer>();
        Step(0.1f);
        Assert.Equal((2261, 2261), (mesh.SortingOrder, late.SortingOrder));

        // Effects are cut off at the edges of their rectangle, whatever its size.
        mesh.Material = new Material(Application.Rendering.InterfaceMaterial);
        effect.rect = Add<RectTransform>(100, 100);
        Step(0.1f);
        var cut = mesh.Material.GetVector("_ClipRect");
        effect.rect.SizeDelta *= 2;
        Step(0.1f);
        // Z holds the right edge, which moves outwards when the rectangle doubles.
        Assert.True(mesh.Material.GetVector("_ClipRect").Z > cut.Z);
    }

    [Fact]
    public void A_mask_cuts_off_effects_at_its_present_size()
    {
        var mask = Add<UIMaskEffect>(100, 100);
        (mask.m_canvas, mask.m_rectTrans) = (Canvas, mask.Transform.Rect);
        var effect = new SceneObject("Spark", mask.Transform).AddComponent<MeshRenderer>();
        Step(0.1f);
        var right = Right();
        mask.Transform.Rect!.SizeDelta *= 2;
        Step(0.1f);
        Assert.True(Right() > right);

        // Reads the value anew at each call. Here it lies in the renderer's properties and not in
        // its material.
        float Right() => effect.Properties.GetVector(ShaderProperty.Id("_ClipRect")).Z;
    }

    /// <summary>
    /// Gives a height chosen by the test, so that the expected sums do not depend on a font.
    /// </summary>
    private sealed class FixedText : Label
    {
        public float Height { get; set; }

        public override float PreferredHeight => Height;
    }
}
