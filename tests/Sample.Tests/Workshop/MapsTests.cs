/*
 * Makes the view of one map and casts rays down at the rushes' heads, which are found by their
 * vertex colour, to see how high they stand above the ground meshes.
 */
using System.Numerics;
using Hearth;
using Workshop;

namespace Sample.Tests.Workshop;

/// <summary>What grows on a map stands on its ground.</summary>
public sealed class MapsTests
{
    [Fact]
    public void No_rush_is_buried_up_to_its_brown_head()
    {
        const float Lowest = 0.3f;
        Color32 brown = new(138, 88, 66);
        using var app = new Application();
        var view = new MapsBook().Recipes.OfType<ModelRecipe>().Single(recipe => recipe.AssetPath.EndsWith("/PottersRest/View.model")).Make().Root;
        var parts = view.Children.SelectMany(square => square.Children).ToList();
        var lands = parts.Where(part => part.Name == "Ground").Select(part => new TriangleTree(part.Mesh!.Positions, part.Mesh.Triangles)).ToList();
        // Alpha is set to 255 first, so that only red, green and blue decide.
        var heads = parts.Where(part => part.Name.StartsWith("Growth")).SelectMany(part =>
            part.Mesh!.Positions.Where((_, i) => part.Mesh.Colors[i] with { A = 255 } == brown)).ToList();
        Assert.NotEmpty(heads);
        // The ray starts 1 above the head and is 1.3 long, so it meets ground that covers the head
        // or lies less than 0.3 below it.
        Assert.DoesNotContain(heads, head =>
            lands.Exists(land => land.Meets(new Ray(head + Vector3.UnitY, -Vector3.UnitY), 1 + Lowest, out _, out _)));
    }
}
