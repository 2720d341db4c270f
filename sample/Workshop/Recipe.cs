using Hearth;

namespace Workshop;

/// <summary>An asset made by code instead of read from a file.</summary>
/// <param name="AssetPath">A path such as "Assets/Res/L_Avatar/Warden.model".</param>
public abstract record Recipe(string AssetPath);

/// <summary>A model; its path ends in ".model".</summary>
public sealed record ModelRecipe(string AssetPath, Func<Model> Make) : Recipe(AssetPath);

/// <summary>The clips that a kind of figure plays, each as a state of its own name; the path ends in ".animator".</summary>
public sealed record AnimatorRecipe(string AssetPath, Func<IReadOnlyList<AnimationClip>> Make) : Recipe(AssetPath)
{
    /// <summary>Clips of other assets that the animator also plays, as "asset path#clip".</summary>
    public IReadOnlyList<string> Shared { get; init; } = [];

    /// <summary>Names of states whose speed follows the parameter "MoveSpeed".</summary>
    public IReadOnlyList<string> Walking { get; init; } = [];
}

/// <summary>A sound as a WAV file. Its path has the ending that the game asks for: ".ogg", ".wav" or ".mp3".</summary>
public sealed record SoundRecipe(string AssetPath, Func<byte[]> Make) : Recipe(AssetPath);

/// <summary>A picture as a PNG file; its path ends in ".png", and may lie in the folder of an atlas.</summary>
public sealed record PictureRecipe(string AssetPath, Func<byte[]> Make, TextureWrap Wrap = TextureWrap.Clamp) : Recipe(AssetPath);

/// <summary>A data asset; its path ends in ".asset".</summary>
/// <param name="Make">Gives an object with one property, named after the asset's class, whose own properties are the stored fields.</param>
public sealed record DataRecipe(string AssetPath, Func<object> Make) : Recipe(AssetPath);

/// <summary>Lists recipes. Classes that implement it are found automatically.</summary>
public interface IRecipeBook
{
    IEnumerable<Recipe> Recipes { get; }
}
