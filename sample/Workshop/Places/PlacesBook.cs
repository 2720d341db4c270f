using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Landscapes, with all that always stands in them.</summary>
public sealed class PlacesBook : IRecipeBook
{
    public IEnumerable<Recipe> Recipes =>
    [
        Prop.Recipe("Shore/GreatKiln", GreatKiln.Body, GreatKiln.Ember, Prop.Block(14.6f, 16), 6),
        new ModelRecipe("Assets/Res/L_Map/Models/Shore/ColdShore.model", ColdShore.Make),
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
    ];

    /// <summary>The game places and scales the root itself, so the square's size and height lie in its mesh.</summary>
    private static Model ActorShadow()
    {
        var mesh = Mesh.Quad();
        mesh.Positions = [.. mesh.Positions.Select(corner => new Vector3(corner.X * 1.4f, 0.06f, corner.Y * 1.4f))];
        mesh.Apply();
        return new Model { Root = new ModelNode("ShadowProjector") { Mesh = mesh, Materials = ["Assets/Res/Materials/Shadow.mat"] } };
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
