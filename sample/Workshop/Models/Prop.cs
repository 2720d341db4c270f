namespace Workshop;

/// <summary>Makes models of things that stand in the world.</summary>
public static class Prop
{
    public const string Clay = "Assets/Res/Materials/Clay.mat";

    /// <summary>Clay of figures. It is drawn after outlines, which show through walls but not through whoever stands in front.</summary>
    public const string Figure = "Assets/Res/Materials/Figure.mat";

    /// <summary>Clay of beasts, drawn like that of other figures.</summary>
    public const string WetClay = "Assets/Res/Materials/WetClay.mat";

    public const string Halo = "Assets/Res/Materials/Halo.mat";

    /// <summary>A halo on a wall, which fades where the wall is seen from the side.</summary>
    public const string Shine = "Assets/Res/Materials/Shine.mat";

    public const string Glow = "Assets/Res/Materials/Glow.mat";

    /// <summary>Clay that can fade as a whole.</summary>
    public const string Fading = "Assets/Res/Materials/Fading.mat";

    /// <summary>Clay that thins out in places: close to the camera, and in front of the player.</summary>
    public const string Thinning = "Assets/Res/Materials/Thinning.mat";

    private const float FarFrom = 18;
    private const float ReachPerSize = 110;

    /// <summary>Greatest error of each coarser form. The lowest graphics level shows the first one so near that a pot's neck still counts.</summary>
    private static readonly float[] _farErrors = [0.07f, 0.15f, 0.45f];

    private static readonly Shape _ground = Wheel.Turn([new(60, 0), new(0, 0)], 8, 0);

    /// <param name="path">Path below "Assets/Res/L_Map/Models", without ending.</param>
    /// <param name="solid">Shape that people cannot walk through.</param>
    /// <param name="shining">Parts that shine by themselves.</param>
    /// <param name="coarser">Whether the thing has coarser forms for the distance.</param>
    public static ModelRecipe Recipe(
        string path, Func<Shape> make, Func<Shape>? shining = null, Func<Shape>? solid = null, float reach = 1.5f, bool coarser = true) =>
        new($"Assets/Res/L_Map/Models/{path}.model", () =>
        {
            var glow = shining?.Invoke() ?? Shape.Nothing;
            var root = Node(path.Split('/')[^1], SkyLight.Fall(make(), reach, glow + _ground), Clay, coarser);
            // A small flame is seen for as long as its lamp.
            if (shining is not null)
                root.Add(Node("Glow", glow, Glow, coarser: true)).Reach = root.Reach;
            if (solid is not null)
                root.Add(new ModelNode("Solid") { Collision = solid().ToSolid() });
            return new Model { Root = root };
        });

    /// <param name="coarser">Adds coarser forms for the distance, and leaves the thing out where it would be a speck.</param>
    public static ModelNode Node(string name, Shape shape, string material, bool coarser = false)
    {
        var node = new ModelNode(name) { Mesh = shape.ToMesh(name), Materials = [material] };
        if (!coarser)
            return node;
        node.FarMeshes = [.. Coarsening.Steps(shape, _farErrors).Select(far => far.ToMesh(name))];
        (node.FarFrom, node.Reach) = (FarFrom, node.Mesh.Bounds.Extents.Length() * ReachPerSize);
        return node;
    }

    /// <summary>A low round block: too high to step on, and low enough for the camera to pass over.</summary>
    public static Func<Shape> Stump(float radius, int facets = 6) => Block(radius, 0.9f, facets);

    /// <summary>A block with four sides, by default as high as a stump.</summary>
    public static Func<Shape> Bar(float width, float length, float height = 0.9f) => () => Forms.Slab(width, 2, length).Move(0, height, 0);

    /// <summary>A plain round block, tall enough that nobody steps onto it.</summary>
    public static Func<Shape> Block(float radius, float height = 3, int facets = 10) =>
        () => Wheel.Turn([new(radius, -1), new(radius, height), new(0, height)], facets, 0);
}
