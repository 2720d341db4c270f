/*
 * Compares the near mesh of workshop models with the coarser FarMeshes that replace it at a
 * distance. Some tests count corners or triangles directly; others turn a form, or its triangles
 * of one colour, into a TriangleTree with Part and cast rays at it as a viewer would look. Thing
 * finds a model by the end of its asset path, and an Application is opened before any model is
 * made.
 */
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
        // A straight end has four corners, so two ends have 8. Rounding to hundredths merges
        // vertices that share a place.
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
        // With an equal reach the flame does not vanish before the lamp does.
        Assert.Equal(lamp.Reach, lamp["Glow"].Reach);

        var far = lamp.FarMeshes[0];
        // A triangle that spans from below 2.35 to above 2.6 can only belong to something that
        // joins post and lid.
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
        // A thin part that is not flat has at least three sides, each with a triangle across the
        // given place: two shafts need at least 6 crossing triangles.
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
        // Forms are paired by level, the near crust with the near ember and so on.
        Assert.All(kiln.FarMeshes.Prepend(kiln.Mesh!).Zip(ember.FarMeshes.Prepend(ember.Mesh!)), forms =>
        {
            var (crust, glow) = (Part(forms.First), Part(forms.Second));
            // The 400 rays form a grid of 20 by 20, with X from -0.76 to 0.76 and Y from 0.4 to
            // 1.54. The integer division i / 20 gives the row. A ray counts if it meets the ember
            // with no crust before it.
            var seen = Enumerable.Range(0, 400).Select(i => new Ray(new Vector3(i % 20 * 0.08f - 0.76f, 0.4f + i / 20 * 0.06f, Before), Vector3.UnitZ))
                .Count(ray => glow.Meets(ray, -Before, out var distance, out _) && !crust.Meets(ray, distance, out _, out _));
            // Between a tenth and a half of the rays must see the ember: fewer would hide it, more
            // would leave too little crust.
            Assert.InRange(seen, 40, 200);
        });
    }

    [Fact]
    public void No_wall_comes_through_a_houses_windows_or_even_from_afar_through_its_door()
    {
        const float Away = 10;
        Vector2[] doorway = [new(-0.35f, 0.5f), new(0.35f, 0.5f), new(0, 0.9f), new(-0.35f, 1.4f), new(0.35f, 1.4f)];
        using var app = new Application();
        foreach (var house in new Houses().Recipes.OfType<ModelRecipe>().Select(recipe => recipe.Make().Root))
        {
            var (wall, glass) = (Part(house.Mesh!), house["Glow"].Mesh!);
            Assert.All(glass.Triangles.Chunk(3), pane =>
            {
                // The mean of the three corners is the pane's middle, and the normal of its first
                // corner stands for the whole pane.
                var (middle, outwards) = (pane.Aggregate(Vector3.Zero, (sum, corner) => sum + glass.Positions[corner] / 3), glass.Normals[pane[0]]);
                // The ray starts 0.01 off the pane and must find 0.5 of free space in front of it.
                Assert.False(wall.Meets(new Ray(middle + outwards * 0.01f, outwards), 0.5f, out _, out _), house.Name);
            });
            foreach (var form in house.FarMeshes.Prepend(house.Mesh!))
            {
                // The door leaf is told from the rest of the house by its colour alone.
                var (leaf, rest) = (Part(form, color => color == Palette.Ink), Part(form, color => color != Palette.Ink));
                Assert.All(doorway, place =>
                {
                    var ray = new Ray(new Vector3(place, Away), -Vector3.UnitZ);
                    // The leaf must be the first thing met; the second ray ends at the leaf, so
                    // walls behind it do not count.
                    Assert.True(leaf.Meets(ray, Away, out var distance, out _) && !rest.Meets(ray, distance, out _, out _), house.Name);
                });
            }
        }
    }

    [Fact]
    public void The_board_of_a_sign_stays_whole_and_flat_from_afar()
    {
        const float Away = 1, Thickest = 0.05f;
        Vector2[] board = [new(-0.4f, 1.45f), new(0.4f, 1.45f), new(-0.3f, 1.25f), new(0.3f, 1.25f), new(-0.3f, 1.65f), new(0.3f, 1.65f)];
        using var app = new Application();
        var sign = Thing("Village/Sign");
        // Only the near form and the first two far forms have to keep the board.
        Assert.All(sign.FarMeshes.Take(2).Prepend(sign.Mesh!).Select(form => Part(form)), form => Assert.All(board, place =>
        {
            foreach (var side in new[] { -1, 1 })
            {
                Assert.True(form.Meets(new Ray(new Vector3(place, side * Away), -side * Vector3.UnitZ), Away, out var distance, out _));
                // The rays start 1 away on either side, so a distance from 0.95 to 1 puts both
                // faces within 0.05 of the plane Z = 0.
                Assert.InRange(distance, Away - Thickest, Away);
            }
        }));
    }

    [Theory]
    [InlineData("Village/Stall")]
    [InlineData("Shore/Jetty")]
    public void Boards_and_awnings_are_as_bright_from_afar_as_from_near(string thing)
    {
        using var app = new Application();
        var node = Thing(thing);
        var near = BrightnessFromAbove(node.Mesh!);
        Assert.All(node.FarMeshes, far => Assert.InRange(BrightnessFromAbove(far) / near, 0.9f, 1.1f));

        // Averages the light on the faces seen from above, weighted by their area, so that forms
        // with different numbers of triangles can be compared. Alpha counts as a share of
        // brightness.
        static float BrightnessFromAbove(Mesh form)
        {
            var (light, area) = (0f, 0f);
            foreach (var corners in form.Triangles.Chunk(3))
            {
                var places = Array.ConvertAll(corners, corner => form.Positions[corner]);
                // The Y of the cross product is twice the area seen from above; the factor cancels
                // in the division. Faces that look down give a negative value and count as zero.
                var size = Math.Max(Vector3.Cross(places[1] - places[0], places[2] - places[0]).Y, 0);
                light += size * corners.Average(corner => form.Normals[corner].Y * form.Colors[corner].A / 255);
                area += size;
            }
            return light / area;
        }
    }

    /// <summary>
    /// Single throws unless exactly one path matches, so a name may need its folder, as in
    /// Village/Sign.
    /// </summary>
    private static ModelNode Thing(string name) =>
        Library.Recipes.OfType<ModelRecipe>().Single(recipe => recipe.AssetPath.EndsWith($"/{name}.model")).Make().Root;

    /// <summary>The part of a form that has certain colours, or all of it, for rays.</summary>
    private static TriangleTree Part(Mesh form, Predicate<Color32>? has = null) => new(form.Positions,
        [.. form.Triangles.Chunk(3).Where(corners => has?.Invoke(form.Colors[corners[0]] with { A = 255 }) ?? true).SelectMany(corners => corners)]);
}
