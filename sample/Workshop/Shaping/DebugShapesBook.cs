namespace Workshop;

/// <summary>Makes the shapes that the server can have drawn for developers, each one unit wide. They ship with the program.</summary>
public sealed class DebugShapesBook : IRecipeBook
{
    private const string Material = "builtin:Core/Materials/DebugShape";

    /// <summary>High enough to be seen on uneven ground.</summary>
    private const float RingHeight = 0.2f;

    public IEnumerable<Recipe> Recipes =>
    [
        Plain("Sphere", () => Wheel.Turn(Line.Ball(0.5f, 1), 16, 0)),
        Plain("Cube", () => Forms.Slab(1, 1, 1).Move(0, 0.5f, 0)),
        Plain("Circle", () => Wheel.Turn([new(0.5f, 0), new(0.5f, RingHeight), new(0.47f, RingHeight)], 48, 0)),
    ];

    private static ModelRecipe Plain(string name, Func<Shape> make) =>
        new($"Resources/Core/Shapes/{name}.model", () => new Model { Root = Prop.Node(name, make(), Material) });
}
