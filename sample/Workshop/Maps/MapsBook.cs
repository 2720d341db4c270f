using Hearth;

namespace Workshop;

/// <summary>The three outdoor maps.</summary>
public sealed class MapsBook : IRecipeBook
{
    private const string Textures = "Assets/Res/L_Map/Textures";

    public IEnumerable<Recipe> Recipes =>
    [
        .. Of<PottersRest>(grassy: true), .. Of<Slipmere>(grassy: true), .. Of<Shardlands>(grassy: false),
        new ModelRecipe("Assets/Res/L_Map/Models/Nature/TallGrass.model", () =>
            new Model { Root = new ModelNode("TallGrass") { Mesh = Growth.TallGrass().ToMesh("TallGrass") } }),
        new PictureRecipe($"{Textures}/Meadow.png", GroundDetail.Meadow, TextureWrap.Repeat),
        new PictureRecipe($"{Textures}/Crackle.png", GroundDetail.Crackle, TextureWrap.Repeat),
    ];

    private static Recipe[] Of<T>(bool grassy) where T : FieldMap, new()
    {
        var name = typeof(T).Name;
        var map = new Lazy<T>(() =>
        {
            var built = new T();
            built.Build();
            return built;
        });
        var pictures = new Lazy<MapPictures>(() => new MapPictures(map.Value));
        Recipe[] grass = grassy ? [new DataRecipe($"Assets/Res/L_Map/Grass/{name}.asset", () => map.Value.Grass())] : [];
        return
        [
            .. grass,
            new ModelRecipe($"Assets/Res/L_Map/Models/{name}/Solids.model", () => map.Value.Solids()),
            new ModelRecipe($"Assets/Res/L_Map/Models/{name}/View.model", () => map.Value.View()),
            new PictureRecipe($"{Textures}/{name}Marks.png", () => pictures.Value.Marks()),
            new PictureRecipe($"{Textures}/{name}Shore.png", () => pictures.Value.Shore()),
            new PictureRecipe($"Assets/Res/L_UI/Textures/Maps/{name}.png", () => pictures.Value.SmallMap()),
        ];
    }
}
