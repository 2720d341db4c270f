using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Makes the villagers and their cat, and the things that tasks ask players to use or gather.</summary>
public sealed class VillagersBook : IRecipeBook
{
    private const string Folder = "Assets/Res/L_Avatar";

    private static readonly Villager[] _villagers =
        [new Maro(), new Wenna(), new Corra(), new Osk(), new Luma(), new Tessera(), new Bisque(), new Pim(), new Pom()];

    public IEnumerable<Recipe> Recipes =>
    [
        .. _villagers.Select(villager => PeopleBook.OwnAnimator(villager.Name, villager.Movements)),
        .. _villagers.Select(villager => new ModelRecipe($"{Folder}/{villager.Name}.model", () => villager.Make().ToModel())),
        new ModelRecipe($"{Folder}/Ash.model", Cat.Make),
        Thing("Well", UsableThings.Well, 2.6f), Thing("Reeds", UsableThings.Reeds, 2.15f),
        Thing("BridgePlank", UsableThings.BridgePlank, 0.9f), Thing("KilnMouth", UsableThings.KilnMouth, 1.1f),
        Gatherable("TeaBush", UsableThings.TeaBush), Gatherable("ClayHeap", UsableThings.ClayHeap),
        Gatherable("BrightShards", UsableThings.BrightShards),
    ];

    private static ModelRecipe Gatherable(string name, Func<Shape> make) =>
        new($"Assets/Res/L_Map/Models/Collection/{name}.model", () => new Model { Root = Prop.Node(name, SkyLight.Fall(make(), 0.4f), Prop.Clay) });

    /// <summary>A thing with one bone and an idle that stands still, since the game asks every actor to play its idle.</summary>
    private static ModelRecipe Thing(string name, Func<Shape> make, float height) => new($"{Folder}/{name}.model", () =>
    {
        var rig = new Rig(new Bone(Skeleton.Ground, null, Vector3.Zero));
        var root = new ModelNode(name);
        root.Add(rig.Part("suits", SkyLight.Fall(rig.Hang(Skeleton.Ground, make()), 0.4f), rig.AddTo(root), Prop.Clay));
        var idle = ClipMaker.Make("idle", 1, true, rig, _ => new() { [Skeleton.Ground] = BonePose.Identity });
        return new Model { Root = root, Clips = [idle] }.AsActor(height, radius: 0.5f);
    });
}
