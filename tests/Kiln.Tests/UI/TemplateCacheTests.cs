/*
 * Checks the cache that lends copies of a template and takes them back. The constructor registers
 * one template under the name "row", and the tests borrow with GetTemplate and return with
 * FreeTemplate. Returned copies wait for the next borrower until Update clears out those left
 * unused.
 */
using System.Numerics;
using Hearth;
using zr.ui.wui;

namespace Kiln.Tests.UI;

/// <summary>Objects that windows borrow and give back.</summary>
public sealed class TemplateCacheTests : WidgetTest
{
    private readonly UICacheManager _cache;
    private readonly RectTransform _template;

    public TemplateCacheTests()
    {
        _cache = new UICacheManager(UICacheManager.RootName);
        _template = Add<Image>(80, 24).Transform.Rect!;
        _cache.AddTemplate("row", _template.SceneObject, 10);
    }

    [Fact]
    public void A_returned_copy_is_lent_again_with_the_templates_layout()
    {
        var shelf = Add<Image>(100, 100).Transform;
        var first = _cache.GetTemplate("row", shelf, true)!;
        var rect = first.Transform.Rect!;
        (rect.AnchorMin, rect.SizeDelta, rect.AnchoredPosition) = (Vector2.Zero, new Vector2(5), new Vector2(7));
        _cache.FreeTemplate("row", first);
        Assert.False(first.ActiveInHierarchy);

        var second = _cache.GetTemplate("row", null, true)!;
        Assert.Same(first, second);
        // Without a parent of its own, a copy goes beside the template, not back to the shelf.
        Assert.Same(_template.Transform.Parent, second.Transform.Parent);
        Assert.Equal((_template.AnchorMin, _template.SizeDelta, _template.AnchoredPosition), (rect.AnchorMin, rect.SizeDelta, rect.AnchoredPosition));
    }

    [Fact]
    public void A_copy_returned_twice_is_lent_only_once()
    {
        var copy = _cache.GetTemplate("row", null, true)!;
        _cache.FreeTemplate("row", copy);
        _cache.FreeTemplate("row", copy);
        // If the second return had counted, both loans would be the same object.
        Assert.NotSame(_cache.GetTemplate("row", null, true), _cache.GetTemplate("row", null, true));
    }

    [Fact]
    public void Unused_copies_are_destroyed_after_a_while_and_surplus_ones_at_once()
    {
        var copies = Enumerable.Range(0, 60).Select(_ => _cache.GetTemplate("row", null, true)!).ToArray();
        foreach (var copy in copies)
            _cache.FreeTemplate("row", copy);
        Step(0.1f);
        // Of the 60 returned copies, nine are gone after the first frame and 51 stay for a while.
        Assert.Equal(51, copies.Count(copy => copy.IsAlive()));
        // 150 frames of 0.08 make 12 seconds. The cache is updated by hand in each, as its
        // clearing depends on it.
        for (var i = 0; i < 150; i++)
        {
            App.Step(0.08f);
            _cache.Update();
        }
        App.Step(0.1f);
        Assert.DoesNotContain(copies, copy => copy.IsAlive());
        // The template outlives its copies, so new ones can still be made.
        Assert.NotNull(_cache.GetTemplate("row", null, true));
    }

    [Fact]
    public void Mistakes_are_logged()
    {
        _cache.AddTemplate("row", _template.SceneObject, 10);
        Assert.Null(_cache.GetTemplate("column", null, true));
        // One error is for the name registered twice, the other for the unknown name.
        Assert.Equal(2, Errors.Count);
    }
}
