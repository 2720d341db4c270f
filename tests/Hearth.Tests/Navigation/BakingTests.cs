/*
 * Bakes navigation meshes from triangles, box colliders and area volumes, and checks them with
 * samples, walks and paths. The constructor fills one shared source with hilly ground, a walled
 * yard and its gate; a test may add to it or clear it before it calls NavMeshBaker.Bake. xUnit
 * creates a new instance for each test, so such changes do not reach the next one. WallDistance
 * works out the expected clearance independently of the mesh.
 */
using System.Numerics;

namespace Hearth.Tests.Navigation;

/// <summary>Baking, on a hilly map with a walled yard, and on a flat one with a bridge.</summary>
public class BakingTests
{
    /// <summary>
    /// Number of the gate's area; queries exclude it by the bit 1 &lt;&lt; Gate.
    /// </summary>
    private const int Gate = 5;

    private readonly NavMeshSource _source = new();

    private static float GroundAt(float x, float z) => 3 * MathF.Sin(x * 0.08f) * MathF.Cos(z * 0.1f);

    private static Vector3 OnGround(float x, float z) => new(x, GroundAt(x, z), z);

    public BakingTests()
    {
        AddGround();
        // A yard with walls 4 high and 1 thick, and a gate 3 wide in the south.
        AddBox(new Vector3(20, 0, 50), new Vector3(1, 8, 20));
        AddBox(new Vector3(40, 0, 50), new Vector3(1, 8, 20));
        AddBox(new Vector3(30, 0, 60), new Vector3(21, 8, 1));
        AddBox(new Vector3(25, 0, 40), new Vector3(9, 8, 1));
        AddBox(new Vector3(36.5f, 0, 40), new Vector3(8, 8, 1));
        // The walls leave x 29.5 to 32.5 open. The volume has the same width and reaches from z 39
        // to 41, beyond both faces of the wall, so nobody can pass beside it.
        _source.Volumes.Add(new NavMeshVolume(new Vector3(31, 0, 40), Quaternion.Identity, new Vector3(3, 20, 2), Gate));
    }

    private void AddGround()
    {
        // There are 80 squares a side but 81 vertices, so the last row and column add vertices and
        // no triangles.
        const int size = 80;
        var (positions, triangles) = (new List<Vector3>(), new List<int>());
        for (var z = 0; z <= size; z++)
        {
            for (var x = 0; x <= size; x++)
            {
                positions.Add(OnGround(x, z));
                if (x == size || z == size)
                    continue;
                // a is the square's corner at x, z and b the one a row further; both triangles run
                // clockwise seen from above and share the diagonal from a to b + 1.
                var (a, b) = (z * (size + 1) + x, (z + 1) * (size + 1) + x);
                triangles.AddRange([a, b, b + 1, a, b + 1, a + 1]);
            }
        }
        _source.Add([.. positions], [.. triangles], Matrix4x4.Identity);
    }

    /// <summary>
    /// The size is the full extent about the centre, so a box centred at height 0 stands half its
    /// height above it; turned is in degrees about the vertical.
    /// </summary>
    private void AddBox(Vector3 center, Vector3 size, float turned = 0)
    {
        var box = SceneObject.CreateOutside("box");
        box.Transform.SetPose(center, Rotations.About(Vector3.UnitY, turned));
        box.AddComponent<BoxCollider>().Size = size;
        _source.Add(box, Layers.Default);
    }

    /// <summary>
    /// Returns the status and the number of corners. "Complete 2" means just start and end, hence a
    /// straight way.
    /// </summary>
    private static string Path(NavMesh mesh, Vector3 from, Vector3 to, int excluded = 0)
    {
        var corners = new Vector3[50];
        var status = new NavPathFinder(mesh).Find(from, to, excluded, corners, out var count);
        return $"{status} {count}";
    }

    [Fact]
    public void The_mesh_covers_the_ground_and_keeps_away_from_walls()
    {
        var mesh = NavMeshBaker.Bake(_source)!;
        Assert.InRange(mesh.PolygonCount, 50, 1500);
        var random = new Random(1);
        var radius = new NavMeshSettings().AgentRadius;
        for (var i = 0; i < 5000; i++)
        {
            // The points keep 1 away from the rim of the map, where the mesh may end early.
            var point = OnGround(1 + 78 * random.NextSingle(), 1 + 78 * random.NextSingle());
            var wall = WallDistance(point);
            var isOn = mesh.Sample(point, 0.01f, 0, out var nearest);
            // Points between radius - 0.3 and radius + 0.5 from a wall are not checked, which
            // leaves the baker some room in placing the border.
            if (wall > radius + 0.5f)
            {
                Assert.True(isOn, $"{point} should be walkable");
                Assert.Equal(point.Y, nearest.Y, 0.6f);
            }
            else if (wall < radius - 0.3f)
            {
                Assert.False(isOn, $"{point} is too near to a wall");
            }
        }
    }

    /// <summary>Includes walks from corners and edges of the mesh, where it is hard to tell the sides apart.</summary>
    [Fact]
    public void A_walk_is_free_just_when_the_path_is_straight()
    {
        var random = new Random(1);
        // The extra boxes stand south of the yard, turned by any whole angle below 90 degrees, so
        // borders run in many directions.
        for (var i = 0; i < 15; i++)
            AddBox(new Vector3(5 + random.Next(70), 0, 5 + random.Next(30)), new Vector3(1 + random.Next(5), 9, 2), random.Next(90));
        var mesh = NavMeshBaker.Bake(_source)!;
        var finder = new NavPathFinder(mesh);
        var corners = new Vector3[50];
        var (free, differences) = (0, 0);
        for (var i = 0; i < 4000; i++)
        {
            var (from, to) = (Anywhere(), Anywhere());
            if (finder.Find(from, to, 0, corners, out var count) != NavPathStatus.Complete)
                continue;
            var length = 0f;
            for (var leg = 1; leg < count; leg++)
                length += NavMesh.Flat(corners[leg] - corners[leg - 1]).Length();
            // Zero when the corners lie on one line, even if the path names more than two of them.
            var detour = length - NavMesh.Flat(to - from).Length();
            var isFree = !mesh.Raycast(from, to, 0, out _);
            if (isFree)
                free++;
            // A free walk with a detour contradicts the path, and so does a blocked walk whose
            // path has only its two ends.
            if (isFree ? detour > 0.01f : count == 2)
                differences++;
        }
        // Both outcomes must be frequent, or the comparison would prove little; a few differences
        // are tolerated among the 4000 pairs.
        Assert.InRange(free, 500, 3500);
        Assert.InRange(differences, 0, 4);

        // Picks a polygon and uses the triangle of its first three corners: the point is a corner,
        // lies on the first edge or lies inside, with equal chance.
        Vector3 Anywhere()
        {
            var polygon = mesh.CornersOf(random.Next(mesh.PolygonCount));
            var (a, b, c) = (mesh.Vertices[polygon[0]], mesh.Vertices[polygon[1]], mesh.Vertices[polygon[2]]);
            return random.Next(3) switch
            {
                0 => a,
                1 => Vector3.Lerp(a, b, random.NextSingle()),
                _ => Vector3.Lerp(Vector3.Lerp(a, b, random.NextSingle()), c, random.NextSingle()),
            };
        }
    }

    /// <summary>
    /// Measures on the ground plan and gives 0 inside a wall. For (22, 50) the nearest wall yields
    /// |22 - 20| - 0.5 = 1.5. The table repeats the constructor's boxes and must change with them.
    /// </summary>
    private static float WallDistance(Vector3 point)
    {
        (float X, float Z, float Width, float Depth)[] walls =
            [(20, 50, 1, 20), (40, 50, 1, 20), (30, 60, 21, 1), (25, 40, 9, 1), (36.5f, 40, 8, 1)];
        return walls.Min(wall => new Vector2(
            MathF.Max(MathF.Abs(point.X - wall.X) - wall.Width / 2, 0),
            MathF.Max(MathF.Abs(point.Z - wall.Z) - wall.Depth / 2, 0)).Length());
    }

    [Fact]
    public void The_gate_is_an_area_of_its_own()
    {
        var mesh = NavMeshBaker.Bake(_source)!;
        var (outside, inside) = (OnGround(35, 30), OnGround(35, 50));
        Assert.StartsWith("Complete", Path(mesh, outside, inside));
        Assert.StartsWith("Partial", Path(mesh, outside, inside, 1 << Gate));
        // The straight line at x 35 meets the south wall, whose normal points back to the walker,
        // while the one at x 31 passes through the gate.
        Assert.True(mesh.Raycast(outside, inside, 0, out var hit));
        Assert.Equal(-1, hit.Normal.Z, 1e-3f);
        Assert.False(mesh.Raycast(OnGround(31, 30), OnGround(31, 50), 0, out _));
    }

    [Fact]
    public void A_bridge_is_walked_on_and_under_and_steps_lead_up_to_it()
    {
        // Stairs with steps of 0.3, a deck 4.5 above flat ground, and stairs down again.
        _source.Positions.Clear();
        _source.Triangles.Clear();
        AddBox(new Vector3(30, -0.5f, 10), new Vector3(60, 1, 20));
        for (var step = 1; step <= 15; step++)
        {
            // A step's centre is at half its height, so it stands on the floor; the fifteenth is
            // 4.5 high and ends at x 17.5.
            AddBox(new Vector3(2 + step, step * 0.15f, 10), new Vector3(1, step * 0.3f, 4));
            AddBox(new Vector3(58 - step, step * 0.15f, 10), new Vector3(1, step * 0.3f, 4));
        }
        // The deck spans x 17.4 to 42.6 and overlaps the last step on either side by 0.1. Its top
        // is at 4.5 and its underside at 4.1, which leaves room to walk below.
        AddBox(new Vector3(30, 4.3f, 10), new Vector3(25.2f, 0.4f, 4));
        var mesh = NavMeshBaker.Bake(_source)!;
        var (start, deck, below) = (new Vector3(1, 0, 10), new Vector3(30, 4.5f, 10), new Vector3(30, 0, 10));
        Assert.Equal("Complete 2", Path(mesh, start, deck));
        Assert.Equal("Complete 2", Path(mesh, deck, new Vector3(59, 0, 10)));
        Assert.Equal("Complete 2", Path(mesh, new Vector3(30, 0, 1), new Vector3(30, 0, 19)));
        // Both points have the same x and z, so only their heights tell the storeys apart, and the
        // way leads down the stairs.
        Assert.StartsWith("Complete", Path(mesh, deck, below));
        Assert.True(mesh.Raycast(deck, new Vector3(30, 4.5f, 19), 0, out _));

        // With a start on the floor, the roof at height 3, to which no step leads, must not be
        // part of the mesh. Sample may still find the floor nearby, hence the test of the height.
        _source.Starts.Add(new Vector3(59, 0, 3));
        AddBox(new Vector3(30, 1.5f, 4), new Vector3(6, 3, 5));
        mesh = NavMeshBaker.Bake(_source)!;
        Assert.False(mesh.Sample(new Vector3(30, 3, 4), 0.5f, 0, out var roof) && roof.Y > 2);
    }
}
