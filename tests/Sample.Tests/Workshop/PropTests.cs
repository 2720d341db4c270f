using Hearth;
using Workshop;

namespace Sample.Tests.Workshop;

/// <summary>Things look whole from afar, although their forms get coarser.</summary>
public sealed class PropTests
{
    [Fact]
    public void A_lamp_in_the_distance_still_has_its_flame_and_the_thin_bars_that_hold_its_lid()
    {
        const float AbovePost = 2.35f, BelowLid = 2.6f;
        using var app = new Application();
        var lamp = new Things().Recipes.OfType<ModelRecipe>().Single(recipe => recipe.AssetPath.EndsWith("/Lamp.model")).Make().Root;
        Assert.Equal(lamp.Reach, lamp["Glow"].Reach);

        var far = lamp.FarMeshes[0];
        var bars = far.Triangles.Select(corner => far.Positions[corner].Y).Chunk(3)
            .Where(heights => heights.Min() < AbovePost && heights.Max() > BelowLid);
        Assert.True(bars.Count() >= 4);
    }
}
