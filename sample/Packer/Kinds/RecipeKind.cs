/*
 * Bundles the assets that recipes make in code rather than read from files. FindUnits collects the
 * recipes and keeps them by asset path, and Build looks its unit up there and picks the member
 * format by the recipe's type. FindUnits must therefore run first, on the same instance.
 */
using System.Text.Json;
using Hearth;
using Packer.Models;
using Packer.Pictures;
using Workshop;

namespace Packer.Kinds;

/// <summary>Sounds, pictures, data and shared animators that the workshop makes by code.</summary>
public sealed class RecipeKind : ContentKind
{
    private Dictionary<string, Recipe> _recipes = [];

    public override IEnumerable<PackUnit> FindUnits(ContentFolder content)
    {
        // Model recipes and paths that an atlas folder holds are left out here. Two recipes with
        // the same path make ToDictionary throw.
        _recipes = ModelSources.Recipes(content).Where(recipe => recipe is not ModelRecipe && !AtlasFolder.Holds(recipe.AssetPath))
            .ToDictionary(recipe => recipe.AssetPath);
        return _recipes.Keys.Select(path => new PackUnit(path, [PackUnit.Workshop]));
    }

    public override void Build(PackUnit unit, PackOutput output)
    {
        if (_recipes[unit.Name] is SoundRecipe sound)
            output.AddBundle(unit.Name, new BundleMember(Bundle.MainMember, AssetKind.Sound, sound.Make()));
        else if (_recipes[unit.Name] is PictureRecipe picture)
            output.AddBundle(unit.Name, [.. PictureKind.Members(unit.Name, picture.Make(), 1, picture.Wrap)]);
        else if (_recipes[unit.Name] is DataRecipe data)
            output.AddBundle(unit.Name, new BundleMember(Bundle.MainMember, AssetKind.Data, JsonSerializer.SerializeToUtf8Bytes(data.Make())));
        else if (_recipes[unit.Name] is AnimatorRecipe animator)
            output.AddBundle(unit.Name,
                [.. AnimatorMembers.Make(PackOutput.ReferenceTo(unit.Name), Bundle.MainMember, animator.Make(), animator.Shared, animator.Walking)]);
    }
}
