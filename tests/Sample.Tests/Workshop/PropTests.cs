using System.Numerics;
using Hearth;
using Workshop;

namespace Sample.Tests.Workshop;

/// <summary>Things look whole from afar, although their forms get coarser.</summary>
public sealed class PropTests
{
    [Fact]
    public void A_plank_across_the_bridge_keeps_its_straight_ends_from_afar()
    {
        const float End = 1.85f;
        using var app = new Application();
        var plank = Thing("NewPlank");
        Assert.All([plank.Mesh!, .. plank.FarMeshes], form =>
            Assert.Equal(8, form.Positions.Where(corner => Math.Abs(corner.X) > End - 0.01f)
                .DistinctBy(corner => (corner.X > 0, MathF.Round(corner.Y, 2), MathF.Round(corner.Z, 2))).Count()));
    }

    [Fact]
    public void A_lamp_in_the_distance_still_has_its_flame_and_the_thin_bars_that_hold_its_lid()
    {
        const float AbovePost = 2.35f, BelowLid = 2.6f;
        using var app = new Application();
        var lamp = Thing("Lamp");
        Assert.Equal(lamp.Reach, lamp["Glow"].Reach);

        var far = lamp.FarMeshes[0];
        var bars = far.Triangles.Select(corner => far.Positions[corner].Y).Chunk(3)
            .Where(heights => heights.Min() < AbovePost && heights.Max() > BelowLid);
        Assert.True(bars.Count() >= 4);
    }

    /// <param name="along">A place along the axis where the model has only so many thin parts.</param>
    [Theory]
    [InlineData("Heron", 1, -0.4f, 1)]
    [InlineData("Cart", 2, 1.5f, 2)]
    public void Thin_legs_and_shafts_never_vanish_or_get_flat(string thing, int axis, float along, int count)
    {
        const int FewestSides = 3;
        using var app = new Application();
        Assert.All(Thing(thing).FarMeshes, far => Assert.True(count * FewestSides <= far.Triangles.Select(corner => far.Positions[corner][axis])
            .Chunk(3).Count(places => places.Min() < along && places.Max() > along)));
    }

    [Fact]
    public void The_last_ember_glows_through_a_dark_crust_also_from_afar()
    {
        const float Before = -30;
        using var app = new Application();
        var kiln = Thing("GreatKiln");
        var ember = kiln["Glow"];
        Assert.All(kiln.FarMeshes.Prepend(kiln.Mesh!).Zip(ember.FarMeshes.Prepend(ember.Mesh!)), forms =>
        {
            var (crust, glow) = (Part(forms.First), Part(forms.Second));
            var seen = Enumerable.Range(0, 400).Select(i => new Ray(new Vector3(i % 20 * 0.08f - 0.76f, 0.4f + i / 20 * 0.06f, Before), Vector3.UnitZ))
                .Count(ray => glow.Meets(ray, -Before, out var distance, out _) && !crust.Meets(ray, distance, out _, out _));
            Assert.InRange(seen, 40, 200);
        });
    }

    private static ModelNode Thing(string name) =>
        Library.Recipes.OfType<ModelRecipe>().Single(recipe => recipe.AssetPath.EndsWith($"/{name}.model")).Make().Root;

    private static TriangleTree Part(Mesh form) => new(form.Positions, form.Triangles);
}
