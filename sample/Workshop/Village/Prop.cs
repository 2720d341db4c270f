using Hearth;

namespace Workshop;

/// <summary>Puts things that stand in the world together.</summary>
public static class Prop
{
    public const string Clay = "Assets/Res/Materials/Clay.mat";
    public const string WetClay = "Assets/Res/Materials/WetClay.mat";
    public const string Halo = "Assets/Res/Materials/Halo.mat";
    public const string Glow = "Assets/Res/Materials/Glow.mat";

    private static readonly Shape _ground = Wheel.Turn([new(60, 0), new(0, 0)], 8, 0);

    /// <param name="path">Below "Assets/Res/L_Map/Models", without ending.</param>
    /// <param name="solid">What people cannot walk through.</param>
    /// <param name="shining">Parts that shine by themselves.</param>
    public static ModelRecipe Recipe(string path, Func<Shape> make, Func<Shape>? shining = null, Func<Shape>? solid = null, float reach = 1.5f) =>
        new($"Assets/Res/L_Map/Models/{path}.model", () =>
        {
            var glow = shining?.Invoke() ?? Shape.Nothing;
            var root = Node(path.Split('/')[^1], SkyLight.Fall(make(), reach, glow + _ground), Clay);
            if (shining is not null)
                root.Add(Node("Glow", glow, Glow));
            if (solid is not null)
                root.Add(new ModelNode("Solid") { Collision = solid().ToMesh("solid") });
            return new Model { Root = root };
        });

    public static ModelNode Node(string name, Shape shape, string material) => new(name) { Mesh = shape.ToMesh(name), Materials = [material] };

    /// <summary>A plain round block, tall enough that nobody steps onto it.</summary>
    public static Func<Shape> Block(float radius, float height = 3) =>
        () => Wheel.Turn([new(radius, -1), new(radius, height), new(0, height)], 10, 0);
}
