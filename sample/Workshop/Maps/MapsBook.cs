/*
 * Lists recipes for the outdoor maps and for a few pictures and models that stand apart from them.
 * Of turns one map type into a set of recipes that share a single map, which is built when the
 * first of them asks for it. The view, solids, grass and pictures are all drawn from that one map.
 */
using Hearth;

namespace Workshop;

/// <summary>Makes the three outdoor maps.</summary>
public sealed class MapsBook : IRecipeBook
{
    private const string Textures = "Assets/Res/L_Map/Textures";

    public IEnumerable<Recipe> Recipes =>
    [
        .. Of<PottersRest>(grassy: true), .. Of<Slipmere>(grassy: true), .. Of<Shardlands>(grassy: false, finishPart: TowerLight.Shine),
        new PictureRecipe(TowerLight.Picture, TowerLight.Bake),
        new ModelRecipe("Assets/Res/L_Map/Models/Nature/TallGrass.model", () =>
            new Model { Root = new ModelNode("TallGrass") { Mesh = Growth.TallGrass().ToMesh("TallGrass") } }),
        new PictureRecipe($"{Textures}/Meadow.png", GroundDetail.Meadow, TextureWrap.Repeat),
        new PictureRecipe($"{Textures}/Crackle.png", GroundDetail.Crackle, TextureWrap.Repeat),
    ];

    /// <param name="finishPart">Changes each part of the map; without it the map stays in one piece.</param>
    private static Recipe[] Of<T>(bool grassy, Action<ModelNode>? finishPart = null) where T : FieldMap, new()
    {
        // The class name becomes part of the paths, so renaming a map class also moves what is
        // made from it.
        var name = typeof(T).Name;
        // Build has to run before the map is asked for anything. The Lazy therefore hands out the
        // map only once it is built, and builds it once for all recipes below.
        var map = new Lazy<T>(() =>
        {
            var built = new T();
            built.Build();
            return built;
        });
        var pictures = new Lazy<MapPictures>(() => new MapPictures(map.Value));
        Recipe[] grass = grassy ? [new DataRecipe($"Assets/Res/L_Map/Grass/{name}.asset", () => map.Value.Grass())] : [];
        var models = $"Assets/Res/L_Map/Models/{name}";
        var view = finishPart is null
            ? [new ModelRecipe($"{models}/View.model", () => map.Value.View())]
            : new MapParts(models, () => map.Value.View(), finishPart).Recipes;
        return
        [
            .. grass, .. view,
            new ModelRecipe($"{models}/Solids.model", () => map.Value.Solids()),
            new PictureRecipe($"{Textures}/{name}Marks.png", () => pictures.Value.Marks()),
            new PictureRecipe($"{Textures}/{name}Shore.png", () => pictures.Value.Shore()),
            new PictureRecipe($"Assets/Res/L_UI/Textures/Maps/{name}.png", () => pictures.Value.SmallMap()),
        ];
    }
}
