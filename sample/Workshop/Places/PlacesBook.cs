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
        new ModelRecipe("Assets/Res/L_Map/Models/Halo.model", () =>
            new Model { Root = new ModelNode("Halo") { Mesh = Mesh.Quad(), Materials = [Prop.Halo] } }),
        new ModelRecipe("Assets/Res/L_Map/Models/Shore/Water.model", () => new Model
        {
            Root = Prop.Node("Water", Wheel.Turn([new(420, 0), new(160, 0), new(60, 0), new(20, 0), new(0, 0)], 24, 0)
                .Glaze(Palette.Cobalt), "Assets/Res/Materials/Water.mat"),
        }),
    ];

    /// <summary>A square of size 1 that lies just above the ground.</summary>
    private static ModelNode Flat(string material) => new("BlobShadow")
    {
        Mesh = Mesh.Quad(),
        Materials = [material],
        Position = new(0, 0.02f, 0),
        Rotation = Rotations.About(Vector3.UnitX, 90),
    };
}
