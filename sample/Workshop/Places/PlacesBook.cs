/*
 * Lists the recipes for landscapes, rooms and flat pieces such as water, floors and shadows. The
 * larger models come from classes of their own, whose Make methods are handed over uncalled, while
 * lambdas build the small ones here. Flat and Lying both lay a quad on the ground, but Flat does
 * it with the node's pose and Lying with the corners of the mesh, which leaves the pose free.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Makes landscapes and rooms, and what goes with them, such as water and shadows.</summary>
public sealed class PlacesBook : IRecipeBook
{
    /// <summary>
    /// Each read builds a new list, but a ModelRecipe's model is made only when its Make runs. The
    /// lambdas around Lanterns.Make bind its arguments, so that two paths share one maker with
    /// different names and areas.
    /// </summary>
    public IEnumerable<Recipe> Recipes =>
    [
        Prop.Recipe("Shore/GreatKiln", GreatKiln.Body, GreatKiln.Ember, Prop.Block(14.6f, 16), 6),
        new ModelRecipe("Assets/Res/L_Map/Models/Shore/ColdShore.model", ColdShore.Make),
        new ModelRecipe("Assets/Res/L_Map/Models/Shore/KilnFire.model", KilnFire.Make),
        new ModelRecipe("Assets/Res/L_Map/Models/Shore/FeastLanterns.model", () => Lanterns.Make("FeastLanterns", new(-42, 8, 80, 84), 120)),
        new ModelRecipe("Assets/Res/L_Map/Models/VillageSquare.model", VillageSquare.Make),
        new ModelRecipe("Assets/Res/L_Map/Models/WheelHouse.model", WheelHouse.Make),
        new ModelRecipe("Assets/Res/L_Map/Models/Shore/Lanterns.model", () => Lanterns.Make("Lanterns", new(-24, 6, 52, 56), 22)),
        new ModelRecipe("Assets/Res/L_Map/Models/BlobShadow.model", () => new Model { Root = Flat("Assets/Res/Materials/Shadow.mat") }),
        new ModelRecipe("Assets/Res/Core/ShadowProjector/ShadowProjector.model", ActorShadow),
        new ModelRecipe("Assets/Res/L_Map/Models/Halo.model", () =>
            new Model { Root = new ModelNode("Halo") { Mesh = Mesh.Quad(), Materials = [Prop.Halo] } }),
        new ModelRecipe("Assets/Res/L_Map/Models/Shore/Water.model", () => new Model
        {
            Root = Prop.Node("Water", Wheel.Turn([new(420, 0), new(160, 0), new(60, 0), new(20, 0), new(0, 0)], 24, 0)
                .Glaze(Palette.Cobalt), "Assets/Res/Materials/Water.mat"),
        }),
        // Water with enough corners for waves.
        new ModelRecipe("Assets/Res/L_Map/Models/Lake/Swell.model", () => new Model
        {
            Root = new ModelNode("Swell") { Mesh = Terrain.Spread(new(-42, -48, 84, 96), (_, _) => 0, 3, 100, 400).ToMesh("Swell") },
        }),
        new ModelRecipe("Assets/Res/L_Map/Models/Floor.model", () => new Model { Root = new ModelNode("Floor") { Mesh = Lying(10, 0) } }),
    ];

    /// <summary>The game places and scales the root itself, so the square's size and height lie in its mesh.</summary>
    private static Model ActorShadow() =>
        new() { Root = new ModelNode("ShadowProjector") { Mesh = Lying(1.4f, 0.06f), Materials = ["Assets/Res/Materials/Shadow.mat"] } };

    /// <summary>A square that faces up.</summary>
    private static Mesh Lying(float side, float height)
    {
        var mesh = Mesh.Quad();
        // The quad stands in the xy plane, so Y becomes Z and the one height takes Y's place. With
        // side 10, a corner at (0.5, 0.5) lands at (5, height, 5).
        mesh.Positions = [.. mesh.Positions.Select(corner => new Vector3(corner.X * side, height, corner.Y * side))];
        // The quad's own normals belong to its upright pose, so they are worked out again once the
        // corners have moved.
        mesh.ComputeNormals();
        mesh.Apply();
        return mesh;
    }

    /// <summary>A square of size 1 that lies just above the ground.</summary>
    private static ModelNode Flat(string material) => new("BlobShadow")
    {
        Mesh = Mesh.Quad(),
        Materials = [material],
        Position = new(0, 0.02f, 0),
        Rotation = Rotations.About(Vector3.UnitX, 90),
    };
}
