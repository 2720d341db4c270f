using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Puts things on ground, and darkens the ground beside them. Copies of a model share its meshes.</summary>
public sealed class Landscape(string name, Func<float, float, float> heightAt)
{
    private readonly ModelNode _root = new(name);
    private readonly List<Shape> _standing = [];

    /// <param name="model">Path below "L_Map/Models".</param>
    /// <param name="turn">Degrees about the up axis.</param>
    /// <param name="rise">Height above the ground; less than 0 is below it.</param>
    public void Stand(string model, float x, float z, float turn = 0, float size = 1, float rise = 0) =>
        Put(model, new Vector3(x, heightAt(x, z) + rise, z), turn, size);

    public void Put(string model, Vector3 place, float turn = 0, float size = 1)
    {
        var rotation = Rotations.About(Vector3.UnitY, turn);
        var node = Library.Find(model).Root.Copy($"{model.Split('/')[^1]}{_root.Children.Count}");
        (node.Position, node.Rotation, node.Scale) = (place, rotation, new Vector3(size));
        _root.Add(node);
        if (node.Mesh is { } mesh)
            _standing.Add(Shape.Bare(mesh, Matrices.FromPose(place, rotation, node.Scale)));
    }

    public void Add(ModelNode node) => _root.Add(node);

    /// <summary>Adds ground for a part of the land.</summary>
    /// <param name="step">Width of the ground's squares.</param>
    /// <param name="lowest">Height below which ground is left out.</param>
    /// <param name="paint">Colour by place and steepness, where 1 is level.</param>
    public void Spread(Rect area, float step, float lowest, Func<Vector3, float, Color32> paint, bool solid = false)
    {
        var ground = Ground(area, step, lowest).Paint(corner => paint(corner.Place, corner.Normal.Y));
        if (ground.Corners.Count == 0)
            return;
        var node = Prop.Node($"Ground{_root.Children.Count}", SkyLight.Fall(ground, 2.5f, Shape.Join(_standing)), Prop.Clay);
        if (solid)
            node.Add(new ModelNode("Solid") { Collision = node.Mesh });
        _root.Add(node);
    }

    public Model ToModel() => new() { Root = _root };

    private Shape Ground(Rect area, float step, float lowest)
    {
        var (columns, rows) = ((int)(area.Width / step), (int)(area.Height / step));
        var numbers = new Dictionary<(int, int), int>();
        var (corners, triangles) = (new List<Corner>(), new List<int>());
        for (var column = 0; column < columns; column++)
        {
            for (var row = 0; row < rows; row++)
            {
                var square = new[] { PlaceAt(column, row), PlaceAt(column, row + 1), PlaceAt(column + 1, row + 1), PlaceAt(column + 1, row) };
                if (square.Max(place => place.Y) < lowest)
                    continue;
                int[] four = [Number(column, row), Number(column, row + 1), Number(column + 1, row + 1), Number(column + 1, row)];
                triangles.AddRange((column + row) % 2 == 0
                    ? [four[0], four[1], four[2], four[0], four[2], four[3]]
                    : [four[0], four[1], four[3], four[1], four[2], four[3]]);
            }
        }
        return new Shape(corners, triangles).Smooth();

        Vector3 PlaceAt(int column, int row)
        {
            // A net is less obvious when its corners are shifted a little.
            var chance = new Random(column * 7919 + row * 104729);
            var inside = column > 0 && row > 0 && column < columns && row < rows;
            var x = area.X + (column + (inside ? chance.NextSingle() * 0.5f - 0.25f : 0)) * step;
            var z = area.Y + (row + (inside ? chance.NextSingle() * 0.5f - 0.25f : 0)) * step;
            return new Vector3(x, heightAt(x, z), z);
        }

        int Number(int column, int row)
        {
            if (numbers.TryGetValue((column, row), out var number))
                return number;
            corners.Add(new Corner(PlaceAt(column, row), Vector3.UnitY, default, new Color32(255, 255, 255), default, default));
            return numbers[(column, row)] = corners.Count - 1;
        }
    }
}
