using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Cuts a map's view into parts that the game loads while a camera looks their way.</summary>
/// <remarks>The squares at the edge reach to the horizon and are seen from everywhere, so they stay in the scene.</remarks>
/// <param name="folder">Asset path of the map's models.</param>
/// <param name="finish">Changes each part before it is packed.</param>
internal sealed class MapParts(string folder, Func<Model> makeView, Action<ModelNode> finish)
{
    private const int Side = FieldMap.CellsInRow;

    /// <summary>How much larger a box is than its part all round, so that the part loads before a turning camera sees it.</summary>
    private const float Margin = 12;

    private readonly Lazy<Model> _view = new(makeView);

    /// <summary>"View" is the horizon with one box for each part; "Part27" is what box 27 loads.</summary>
    public IEnumerable<Recipe> Recipes => Inner.Select(cell => new ModelRecipe($"{folder}/Part{cell}.model", () => Part(cell)))
        .Append(new ModelRecipe($"{folder}/View.model", View));

    private static IEnumerable<int> Inner =>
        Enumerable.Range(0, Side * Side).Where(cell => cell / Side is > 0 and < Side - 1 && cell % Side is > 0 and < Side - 1);

    private static IEnumerable<Vector3> CornersOf(ModelNode node)
    {
        var bounds = node.Mesh!.Bounds.Transformed(Matrices.FromPose(node.Position, node.Rotation, node.Scale));
        return [bounds.Min, bounds.Max];
    }

    private ModelNode Cell(int cell) => _view.Value.Root[FieldMap.CellName(cell)];

    private Model Part(int cell)
    {
        var root = new ModelNode($"Part{cell}");
        root.Children.AddRange(Cell(cell).Children);
        root.Components["QuadtreeScenePart"] = new { };
        finish(root);
        return new Model { Root = root };
    }

    private Model View()
    {
        var root = new ModelNode("View");
        root.Add(new ModelNode("Horizon")).Children.AddRange(_view.Value.Root.Children.Except(Inner.Select(Cell)));
        root.Add(new ModelNode("Cubes")).Children.AddRange(Inner.Select(Cube));
        return new Model { Root = root };
    }

    /// <summary>The box of a part. Its mesh has only two corners, for the bounds, and no material.</summary>
    private ModelNode Cube(int cell)
    {
        var bounds = Bounds.Around([.. Cell(cell).Children.SelectMany(CornersOf)]);
        var reach = bounds.Extents + new Vector3(Margin);
        var mesh = new Mesh { Name = "box", Positions = [-reach, reach] };
        mesh.Apply();
        var cube = new ModelNode($"Cube{cell}") { Position = bounds.Center, Mesh = mesh };
        cube.Components["QuadTreeSpaceCube"] = new { scenePartPath = $"{folder}/Part{cell}.template" };
        return cube;
    }
}
