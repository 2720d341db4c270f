/*
 * Tests path finding, straight walks, nearest points and the binary form of a navigation mesh.
 * FromMap turns lines of text into squares that share their vertices, and most tests query the
 * mesh of _rooms built that way. Random maps are checked against ShortestByCorners, a plain search
 * that knows nothing of polygons and relies on Raycast alone. At takes x and z first and the
 * height last, so that positions read like places on the map.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth.Tests.Navigation;

/// <summary>Queries to a navigation mesh that is drawn as a map of squares, and its file.</summary>
public class NavMeshTests
{
    /// <summary>
    /// Number of the door's area, excluded in queries by the bit 1 &lt;&lt; Door.
    /// </summary>
    private const int Door = 3;

    /// <summary>Two rooms with a door, a pillar in the right one, and two islands.</summary>
    private static readonly string[] _rooms =
    [
        "......#.....",
        "......#.....",
        "......D..#..",
        "......#.....",
        "......#.....",
        "############",
        "..#.........",
    ];

    private readonly NavMesh _mesh = FromMap(_rooms);

    /// <summary>Creates a mesh. Each square is 1 wide; the first letter of the last line is at x 0..1, z 0..1.</summary>
    private static NavMesh FromMap(string[] map)
    {
        var builder = new NavMeshBuilder();
        var (width, height) = (map[0].Length, map.Length);
        // Vertices are added row by row, so the one at x, z has the index z * (width + 1) + x.
        // Neighbouring squares use the same indices, which is what joins them.
        for (var z = 0; z <= height; z++)
        {
            for (var x = 0; x <= width; x++)
                builder.AddVertex(new Vector3(x, 0, z));
        }
        for (var z = 0; z < height; z++)
        {
            for (var x = 0; x < width; x++)
            {
                // The first line of the map is the one with the greatest z, so rows are read from
                // the end.
                var letter = map[height - 1 - z][x];
                var a = z * (width + 1) + x;
                if (letter != '#')
                    builder.AddPolygon([a, a + width + 1, a + width + 2, a + 1], letter == 'D' ? Door : 0);
            }
        }
        return builder.Build()!;
    }

    private static Vector3 At(float x, float z, float y = 0) => new(x, y, z);

    /// <summary>
    /// Writes the status and then each corner as x,z; an invalid path has no corners and leaves
    /// only the space after its status.
    /// </summary>
    private string Path(Vector3 from, Vector3 to, int excluded = 0)
    {
        var corners = new Vector3[50];
        var status = new NavPathFinder(_mesh).Find(from, to, excluded, corners, out var count);
        return $"{status} {string.Join(' ', corners[..count].Select(c => $"{c.X:0.##},{c.Z:0.##}"))}";
    }

    [Fact]
    public void Paths_go_straight_in_the_open_and_round_corners()
    {
        Assert.Equal("Complete 0.5,6.5 5.5,2.5", Path(At(0.5f, 6.5f), At(5.5f, 2.5f)));
        // The door is open from z 4 to 5, so the shortest way bends at its two lower corners, 6,4
        // and 7,4.
        Assert.Equal("Complete 4.5,2.5 6,4 7,4 11.5,2.5", Path(At(4.5f, 2.5f), At(11.5f, 2.5f)));
        // A path to its own start still has two corners.
        Assert.Equal("Complete 3.5,3.5 3.5,3.5", Path(At(3.5f, 3.5f), At(3.5f, 3.5f)));
        // The start is itself a turning point and must not be listed twice.
        Assert.Equal("Complete 6,4 7,4 11.5,2.5", Path(At(6, 4), At(11.5f, 2.5f)));
    }

    /// <summary>Compares paths on random maps with the shortest way over all corners with a free line between them.</summary>
    [Fact]
    public void No_path_is_shorter()
    {
        var random = new Random(1);
        var corners = new Vector3[50];
        var found = 0;
        for (var round = 0; round < 80; round++)
        {
            var mesh = FromMap(RandomMap(random, 9));
            Vector3 Anywhere() => At(9 * random.NextSingle(), 9 * random.NextSingle());
            Vector3 Corner() => At(random.Next(10), random.Next(10));
            // Even rounds use points anywhere, odd ones grid corners, where several squares or
            // walls meet.
            var (from, to) = round % 2 == 0 ? (Anywhere(), Anywhere()) : (Corner(), Corner());
            if (new NavPathFinder(mesh).Find(from, to, 0, corners, out var count) != NavPathStatus.Complete)
                continue;
            found++;
            var length = 0f;
            for (var i = 1; i < count; i++)
            {
                // Each leg must be a free walk, otherwise a path through a wall could pass as a
                // short one.
                Assert.False(mesh.Raycast(corners[i - 1], corners[i], 0, out _));
                length += Vector3.Distance(corners[i - 1], corners[i]);
            }
            // Measures between the path's own ends, since Find also takes points slightly beside
            // the mesh.
            Assert.Equal(ShortestByCorners(mesh, corners[0], corners[count - 1]), length, 0.01f);
        }
        // Enough rounds must have a path for the comparison to count, and at least one must have
        // none.
        Assert.InRange(found, 20, 79);
    }

    /// <summary>Creates a map in which no squares touch only at a corner: a straight walk slips through there, but a path does not.</summary>
    private static string[] RandomMap(Random random, int size)
    {
        // About four squares in ten become walls.
        var map = Enumerable.Range(0, size).Select(_ =>
            Enumerable.Range(0, size).Select(_ => random.Next(10) < 4 ? '#' : '.').ToArray()).ToArray();
        // Opening a square can create a new diagonal contact in a block already checked, so the
        // passes repeat until one changes nothing. That point comes, because each change removes a
        // wall and none is added.
        for (var hasChanged = true; hasChanged;)
        {
            hasChanged = false;
            for (var i = 0; i < (size - 1) * (size - 1); i++)
            {
                var (z, x) = (1 + i / (size - 1), 1 + i % (size - 1));
                // Goes on unless the block of four is a chequerboard, with equal letters on both
                // diagonals and different ones side by side. Then the two squares at x are opened,
                // one of which was a wall.
                if (map[z][x] != map[z - 1][x - 1] || map[z - 1][x] != map[z][x - 1] || map[z][x] == map[z - 1][x])
                    continue;
                map[z][x] = map[z - 1][x] = '.';
                hasChanged = true;
            }
        }
        return map.Select(line => new string(line)).ToArray();
    }

    /// <summary>
    /// Dijkstra's search over the start, the end and all vertices, where two points are joined if
    /// the walk between them is free. This suffices because a shortest way among straight walls
    /// bends only at their corners.
    /// </summary>
    private static float ShortestByCorners(NavMesh mesh, Vector3 from, Vector3 to)
    {
        // Index 0 is the start and index 1 the end, which the search below relies on.
        Vector3[] points = [from, to, .. mesh.Vertices];
        var lengths = Enumerable.Repeat(float.MaxValue, points.Length).ToArray();
        var open = new PriorityQueue<int, float>([(0, 0f)]);
        while (open.TryDequeue(out var at, out var length))
        {
            // The queue yields the shortest length first, so the end is settled as soon as it
            // comes out.
            if (at == 1)
                return length;
            // A shorter way to this point was found after the entry was queued, so the entry is
            // out of date.
            if (length > lengths[at])
                continue;
            for (var next = 1; next < points.Length; next++)
            {
                var through = length + Vector3.Distance(points[at], points[next]);
                // The cheap comparison comes first and spares many walks across the mesh.
                if (through >= lengths[next] || mesh.Raycast(points[at], points[next], 0, out _))
                    continue;
                lengths[next] = through;
                open.Enqueue(next, through);
            }
        }
        return float.MaxValue;
    }

    [Fact]
    public void A_closed_door_leaves_a_partial_path_and_a_point_off_the_mesh_none()
    {
        // The path stops at the closed door, on the border point nearest to the target.
        Assert.Equal("Partial 4.5,4.5 6,4.5", Path(At(4.5f, 4.5f), At(11.5f, 4.5f), 1 << Door));
        Assert.StartsWith("Partial", Path(At(0.5f, 0.5f), At(5.5f, 0.5f)));
        Assert.Equal("Invalid ", Path(At(0.5f, 0.5f), At(6.5f, 1.5f)));
        // A start 4.5 above the floor is too high, while 3.5 is accepted below, as is an end 0.05
        // beside the mesh.
        Assert.Equal("Invalid ", Path(At(0.5f, 0.5f, 4.5f), At(1.5f, 0.5f)));
        Assert.StartsWith("Complete", Path(At(0.5f, 0.5f, 3.5f), At(-0.05f, 0.5f)));
    }

    [Fact]
    public void A_long_path_is_cut_where_the_buffer_ends()
    {
        var (width, gaps) = (5, 60);
        // Every second line is a wall with one gap, alternately at the right and left end, so the
        // path must zigzag and has far more turns than the buffer holds.
        var lines = Enumerable.Range(0, gaps * 2).Select(i =>
            i % 2 == 0 ? new string('.', width) : i % 4 == 1 ? "####." : ".####").ToArray();
        var corners = new Vector3[Hearth.Navigation.MostCorners];
        var finder = new NavPathFinder(FromMap(lines));
        var status = finder.Find(At(0.5f, 1.5f), At(0.5f, gaps * 2 - 0.5f), 0, corners, out var count);
        // The status tells whether the target can be reached, not whether the corners fitted, so
        // it is Complete although the list is cut.
        Assert.Equal((NavPathStatus.Complete, 50), (status, count));
        // An entry left unfilled would be the zero vector.
        Assert.All(corners, corner => Assert.NotEqual(default, corner));
    }

    [Theory]
    [InlineData(0.5f, 4.5f, 5.9f, 2.1f, "")] // open floor
    [InlineData(5, 6.5f, 8, 6.5f, "6,6.5 -1,0")]
    [InlineData(5, 4.5f, 8, 4.5f, "")] // through the door
    [InlineData(8, 4.5f, 11, 4.5f, "9,4.5 -1,0")] // the pillar
    [InlineData(10.5f, 6, 10.5f, 0.5f, "10.5,2 0,1")]
    [InlineData(6, 6.5f, 6, 5.5f, "")] // along a border
    [InlineData(6.01f, 6.5f, 6.01f, 5.5f, "")] // along a border, just beside the mesh
    [InlineData(6, 6.5f, 7, 6.5f, "6,6.5 -1,0")] // from a border outwards
    [InlineData(6, 6.5f, 5, 6.5f, "")] // from a border inwards
    [InlineData(8, 4, 10, 6, "")] // past the pillar's corner
    [InlineData(9, 4, 9, 5, "")] // along the pillar
    [InlineData(8, 5, 9, 5, "")] // up to the pillar's corner
    [InlineData(9, 4, 10, 5, "9,4 ")] // from the pillar's corner into it
    [InlineData(3, 4, 6.0005f, 3.5f, "")] // beyond the border by less than the tolerance
    [InlineData(6.5f, 1.5f, 6.5f, 3, "6.5,1.5 0,0")] // from off the mesh
    public void Walks_end_at_borders_only(float fromX, float fromZ, float toX, float toZ, string expected)
    {
        var blocked = _mesh.Raycast(At(fromX, fromZ), At(toX, toZ), 0, out var hit);
        // Adding 0 turns a negative zero into a positive one, which would otherwise be written as
        // -0.
        var text = blocked ? $"{hit.Position.X:0.##},{hit.Position.Z:0.##} {hit.Normal.X + 0:0.##},{hit.Normal.Z + 0:0.##}" : "";
        // Comparing the beginning lets a case leave the normal open, as "9,4 " does. Any text
        // begins with an empty one, so the next assertion is needed to tell free walks from
        // blocked ones.
        Assert.StartsWith(expected, text);
        Assert.Equal(expected != "", blocked);
        if (!blocked)
            Assert.Equal(default, hit);
    }

    [Fact]
    public void A_closed_door_blocks_like_a_wall()
    {
        Assert.True(_mesh.Raycast(At(5, 4.5f), At(8, 4.5f), 1 << Door, out var hit));
        Assert.Equal((At(6, 4.5f), At(-1, 0)), (hit.Position, hit.Normal));
    }

    [Fact]
    public void A_walk_does_not_continue_on_another_storey()
    {
        var builder = new NavMeshBuilder();
        // The two squares meet at x 1 on the plan, but one lies at height 0 and the other at 5.
        // They share no vertices, so the walk ends at the first one's border.
        foreach (var (left, height) in new[] { (0, 0), (1, 5) })
        {
            int Corner(int x, int z) => builder.AddVertex(new Vector3(left + x, height, z));
            builder.AddPolygon([Corner(0, 0), Corner(0, 1), Corner(1, 1), Corner(1, 0)], 0);
        }
        Assert.True(builder.Build()!.Raycast(At(0.5f, 0.5f), At(1.5f, 0.5f), 0, out var hit));
        Assert.Equal((At(1, 0.5f), At(-1, 0)), (hit.Position, hit.Normal));
    }

    [Fact]
    public void The_nearest_point_is_found_within_its_distance()
    {
        // The nearest point of the mesh is 0,4, exactly 3 away, so a limit of 2.9 misses it and
        // 3.1 finds it.
        Assert.False(_mesh.Sample(At(-3, 4), 2.9f, 0, out _));
        Assert.True(_mesh.Sample(At(-3, 4), 3.1f, 0, out var nearest));
        Assert.Equal(At(0, 4), nearest);
        Assert.True(_mesh.Sample(At(500, 4, 20), 1000, 0, out nearest));
        Assert.Equal(At(12, 4), nearest);
        // The point floats 2 above the floor and the limit is 1, yet it is found: the height does
        // not count towards the limit here. The result lies on the floor.
        Assert.True(_mesh.Sample(At(3.3f, 4.4f, 2), 1, 0, out nearest));
        Assert.Equal(At(3.3f, 4.4f), nearest);
    }

    [Fact]
    public void A_file_comes_back_whole_or_not_at_all()
    {
        var image = _mesh.ToBytes();
        var copy = NavMesh.Read(image)!;
        // Writing the copy again must give the same bytes, which compares all that the file holds.
        Assert.Equal(image, copy.ToBytes());
        Assert.Equal(_mesh.PolygonCount, copy.PolygonCount);

        // The full name is needed because Navigation alone would mean this test's namespace.
        var navigation = new Hearth.Navigation();
        // Bytes after the end of the mesh are accepted, whereas a single missing byte, tried
        // below, is not.
        Assert.True(navigation.Load([.. image, 0, 0]));
        var random = new Random(1);
        for (var i = 0; i < 2000; i++)
        {
            var damaged = image.ToArray();
            // Flips one random bit in a fresh copy, so damage does not add up over the rounds.
            damaged[random.Next(damaged.Length)] ^= (byte)(1 << random.Next(8));
            // A mesh may load in spite of a damaged number; then every query must still end.
            if (NavMesh.Read(damaged) is { } mesh)
            {
                mesh.Raycast(At(0.5f, 4.5f), At(5, 2), 0, out _);
                new NavPathFinder(mesh).Find(At(0.5f, 6.5f), At(11, 3), 0, new Vector3[50], out _);
            }
        }
        Assert.False(navigation.Load(image.AsSpan(0, image.Length - 1)));
        // With an overflow, these counts would add up to exactly the length of the data.
        int[] counts = [47, 1 << 29, int.MaxValue, 3];
        Assert.False(navigation.Load([.. image[..8], .. MemoryMarshal.AsBytes(counts.AsSpan()), .. new byte[23]]));
        // A missing file is reported by the result and not by an exception.
        Assert.False(navigation.LoadFile("nowhere"));
        // The failed loads have left the mesh from the successful one in place, so queries still
        // find it.
        Assert.True(navigation.Sample(At(1, 4), 1, 0, out _));
    }
}
