namespace Workshop;

/// <summary>All people, and the movements that they share.</summary>
public sealed class PeopleBook : IRecipeBook
{
    public const string Animator = "Assets/Res/L_Avatar/People.animator";

    public IEnumerable<Recipe> Recipes =>
    [
        new AnimatorRecipe(Animator, () => [.. PeopleMovements.All.Select(PersonClips.Make)]),
        Person("Warden_m", name => Warden.Make(name, girl: false)),
        Person("Warden_w", name => Warden.Make(name, girl: true)),
        Person("Emberwright_m", name => Emberwright.Make(name, girl: false)),
        Person("Emberwright_w", name => Emberwright.Make(name, girl: true)),
        Person("Shard_m", name => Shard.Make(name, girl: false)),
        Person("Shard_w", name => Shard.Make(name, girl: true)),
    ];

    private static ModelRecipe Person(string name, Func<string, Person> make) =>
        new($"Assets/Res/L_Avatar/{name}.model", () => make(name).ToModel());
}
