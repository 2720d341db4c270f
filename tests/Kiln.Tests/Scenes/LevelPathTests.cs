/*
 * Builds level paths from lists of points and checks what follows from them: the curve and its
 * length, the states a binding keeps beside the points, the shapes drawn for an editor, and the
 * ids in the path registry. PathThrough makes a path whose node order is the order of its
 * arguments, so indexes in the tests can be read off the call. NotingPen stands in for the drawing
 * surface and keeps the kinds of marks and a count of lines.
 */
using System.Numerics;
using Tessel;
using Tessel.Path;

namespace Kiln.Tests.Scenes;

/// <summary>The curves of a level, as the game follows them and an editor sees them.</summary>
public sealed class LevelPathTests : GameTest
{
    [Fact]
    public void A_curve_passes_through_its_points_but_its_length_is_measured_in_straight_lines()
    {
        // Two segments of 25 steps plus the starting point make 51 curve points. The path's
        // position shifts them, so the node at (3, 4, 0) shows up as (4, 4, 0) at index 25. The
        // length is the sum of the straight legs, 5 + 12 = 17.
        var path = PathThrough(Vector3.Zero, new(3, 4, 0), new(3, 4, 12));
        path.Position = Vector3.UnitX;
        var curve = PathHelper.GetCurved(path.Nodes);

        Assert.Equal(51, curve.Count);
        Assert.Equal([new(1, 0, 0), new(4, 4, 0), new(4, 4, 12)], new[] { curve[0], curve[25], curve[50] });
        Assert.Equal(17, PathHelper.GetPathLength(path.Nodes));
    }

    [Fact]
    public void An_edited_binding_keeps_one_state_for_each_point_and_one_that_is_only_read_does_not_change()
    {
        var path = PathThrough(Vector3.Zero, Vector3.One, Vector3.UnitZ);
        var read = new BindPathInfo { PathId = path.Id };
        // Two states meet three points here, so the last one is repeated: 1, 2 becomes 1, 2, 2.
        var edited = new BindPathInfo { NodesState = [new() { StayTime = 1 }, new() { StayTime = 2, StayStates = ["sit"] }], Path = path };
        Assert.Equal([1, 2, 2], edited.NodesState!.Select(state => state.StayTime));

        var copy = path.CopyNode(0, Vector3.UnitY)!;
        // The two copies and the removal turn 1, 2, 2 into 0, 1, 1, 2: a state with no stay time
        // now stands first, 1 is doubled and one 2 is gone.
        path.CopyNode(1, Vector3.Zero);
        path.RemoveNode(3);
        Assert.Equal([0, 1, 1, 2], edited.NodesState!.Select(state => state.StayTime));
        Assert.Equal(["sit"], edited.NodesState![^1].StayStates);
        Assert.Equal((4, copy, Vector3.UnitY, path), (path.Nodes.Count, path.Nodes[0], copy.Position, copy.parent));
        // With four nodes the last valid index is 3, so 4 gives null and adds nothing.
        Assert.Null(path.CopyNode(4, Vector3.Zero));
        Assert.Empty(read.NodesState!);
    }

    /// <summary>
    /// End points get cubes and inner ones spheres. Smoothing matters from three points on, where
    /// the 51 curve points are joined by 50 lines instead of 2.
    /// </summary>
    [Theory]
    [InlineData(1, true, "cube", 0)]
    [InlineData(2, true, "cube cube", 1)]
    [InlineData(3, false, "cube sphere cube", 2)]
    [InlineData(3, true, "cube sphere cube", 50)]
    public void An_editor_marks_each_point_and_draws_a_curve_from_three_points_on(int points, bool isSmooth, string marks, int lines)
    {
        var (path, pen) = (PathThrough([.. Enumerable.Range(0, points).Select(i => new Vector3(i, i * i, 0))]), new NotingPen());
        path.Smooth = isSmooth;
        path.OnDrawGizmos(pen);

        Assert.Equal((marks, lines), (string.Join(' ', pen.Marks), pen.Lines));
    }

    [Fact]
    public void A_path_whose_id_is_taken_gets_the_next_above_the_highest()
    {
        PathInfo[] paths = [new(), new() { Id = 7 }, new()];
        // The second round validates paths that are already registered, and must leave their ids
        // as they are.
        foreach (var path in paths.Concat(paths))
            path.OnValidate();

        var registry = PathManager.Instance;
        Assert.Equal([1, 7, 8], registry.Paths.Keys);
        // An unregistered path gives 3, equal to the number registered, rather than -1.
        Assert.Equal(
            (1, 3, null), (registry.GetIndexByPathInfo(paths[1]), registry.GetIndexByPathInfo(new PathInfo()), registry.GetPathInfoByIndex(-1)));
    }

    private static PathInfo PathThrough(params Vector3[] places)
    {
        var path = new PathInfo();
        foreach (var place in places)
            path.AddNode(new PathNode(path) { Position = place });
        return path;
    }

    private sealed class NotingPen : IPathPen
    {
        public List<string> Marks { get; } = [];

        public int Lines { get; private set; }

        public void DrawLine(Vector3 from, Vector3 to, Hearth.Color color) => Lines++;

        public void DrawWireCube(Vector3 center, float edge, Hearth.Color color) => Marks.Add("cube");

        public void DrawWireSphere(Vector3 center, float radius, Hearth.Color color) => Marks.Add("sphere");
    }
}
