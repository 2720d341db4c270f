/*
 * Lists the recipes for the animators, the whole figures and their exchangeable parts. A recipe
 * gets its path at once, but the figure or clips come from a delegate that runs when the recipe is
 * carried out. Parts are not modelled apart: each one builds a complete person with one thing
 * changed in its Look and keeps a single named part of it. A vocation's animator makes clips for
 * its own movements and refers to the common animator for the other names, so both sides must
 * agree on paths and names.
 */
using Hearth;

namespace Workshop;

/// <summary>Makes the players' figures, their exchangeable parts, and the movements that all people share.</summary>
public sealed class PeopleBook : IRecipeBook
{
    private const string Folder = "Assets/Res/L_Avatar";
    private const string Common = "People";

    /// <summary>One figure for each vocation and gender.</summary>
    private static readonly (string Name, Func<string, Look, Person> Make)[] _figures =
    [
        ("Warden_m", (name, look) => Warden.Make(name, girl: false, look)),
        ("Warden_w", (name, look) => Warden.Make(name, girl: true, look)),
        ("Emberwright_m", (name, look) => Emberwright.Make(name, girl: false, look)),
        ("Emberwright_w", (name, look) => Emberwright.Make(name, girl: true, look)),
        ("Shard_m", (name, look) => Shard.Make(name, girl: false, look)),
        ("Shard_w", (name, look) => Shard.Make(name, girl: true, look)),
    ];

    /// <summary>
    /// The order of the weapon names counts: Weapons gives the first name quality 1 and the third
    /// quality 3. Look.WeaponColor has four entries, 0 to 3, so a fourth name would make it fail
    /// when that recipe runs.
    /// </summary>
    public IEnumerable<Recipe> Recipes =>
    [
        new AnimatorRecipe(AnimatorOf(Common), () => Clips(PeopleMovements.All)) { Walking = Model.Walking },
        OwnAnimator("Warden", PeopleMovements.Warden),
        OwnAnimator("Emberwright", PeopleMovements.Emberwright),
        OwnAnimator("Shard", PeopleMovements.Shard),
        .. _figures.Select(figure => new ModelRecipe($"{Folder}/{figure.Name}.model", () => figure.Make(figure.Name, new Look()).ToModel())),
        .. _figures.SelectMany(Faces), .. _figures.SelectMany(Hair), .. _figures.SelectMany(Coats),
        .. Weapons(Warden.Make, "CorrasHammer", "BridgeHammer", "TowerFist"),
        .. Weapons(Emberwright.Make, "CorrasStaff", "MarshLight", "KilnPoker"),
        .. Weapons(Shard.Make, "CorrasBlades", "RiverEdges", "QuietPair"),
    ];

    /// <summary>
    /// Figures ask for their animator here too, as Shard.Make does, so model and recipe meet at one
    /// path, such as "Assets/Res/L_Avatar/Shard.animator".
    /// </summary>
    public static string AnimatorOf(string kind) => $"{Folder}/{kind}.animator";

    /// <summary>A figure's face with eyes of other colours.</summary>
    private static IEnumerable<Recipe> Faces((string Name, Func<string, Look, Person> Make) figure) =>
        new (string Name, Color32 Color)[] { ("Cobalt", Palette.Cobalt), ("Celadon", Palette.Celadon), ("Plum", Palette.Plum) }
            .Select(eyes => Part($"Faces/{figure.Name}_{eyes.Name}", "face", name => figure.Make(name, new Look(Eyes: eyes.Color))));

    /// <summary>
    /// The word "hair" must be the name under which Person.ToModel adds the part; with any other
    /// the model would come out without it.
    /// </summary>
    private static IEnumerable<Recipe> Hair((string Name, Func<string, Look, Person> Make) figure) =>
        new (string Name, Color32 Color)[] { ("Ink", Palette.Ink), ("Terracotta", Palette.Terracotta), ("Cream", Palette.Cream) }
            .Select(hair => Part($"Hair/{figure.Name}_{hair.Name}", "hair", name => figure.Make(name, new Look(Hair: hair.Color))));

    /// <summary>
    /// GetValues sorts by number and [1..] drops the lowest, so Coat.None must keep the lowest
    /// number to be the one left out.
    /// </summary>
    private static IEnumerable<Recipe> Coats((string Name, Func<string, Look, Person> Make) figure) =>
        Enum.GetValues<Coat>()[1..].Select(coat => Part($"Coats/{figure.Name}_{coat}", "suits", name => figure.Make(name, new Look(Coat: coat))));

    /// <summary>The better weapons of a vocation, in order of quality.</summary>
    private static IEnumerable<Recipe> Weapons(Func<string, bool, Look, Person> make, params string[] names) =>
        names.Select((weapon, place) => Part($"Weapons/{weapon}", "weapon_mount", name => make(name, false, new Look(Weapon: place + 1))));

    /// <summary>
    /// The last piece of the path becomes the person's name and so that of the root node:
    /// "Hair/Shard_w_Ink" gives "Shard_w_Ink". Since ToModel is told which part is wanted, the
    /// model has no animator, height or cues.
    /// </summary>
    private static ModelRecipe Part(string path, string part, Func<string, Person> make) =>
        new($"{Folder}/{path}.model", () => make(path.Split('/')[^1]).ToModel(part));

    /// <summary>An animator whose own movements replace the common ones of the same name.</summary>
    internal static AnimatorRecipe OwnAnimator(string kind, IEnumerable<Movement> own) => new(AnimatorOf(kind), () => Clips(own))
    {
        Walking = Model.Walking,
        Shared = [.. PeopleMovements.All.Select(common => common.Name).Except(own.Select(movement => movement.Name))
            .Select(name => $"{AnimatorOf(Common)}#{name}")],
    };

    private static AnimationClip[] Clips(IEnumerable<Movement> movements) => [.. movements.Select(PersonClips.Make)];
}
