/*
 * Casts rays at spheres, boxes, capsules and meshes and checks what is hit and how far away.
 * Simple cases compare a short text from Hit with distances worked out by hand. The larger ones
 * use random scenes and compare the raycast with a second way to the answer: a slightly tilted
 * ray, asking each collider in turn, or moving a tiny ball along the ray. The random generators
 * have fixed seeds, so a failure can be repeated.
 */
using System.Numerics;

namespace Hearth.Tests.Physics;

/// <summary>Rays against colliders of all kinds.</summary>
public class RayTests : EngineTest
{
    /// <summary>
    /// Starts 200 up, so a hit distance is 200 minus the height of the surface.
    /// </summary>
    private static readonly Ray _down = new(new Vector3(0, 200, 0), -Vector3.UnitY);

    private static T Add<T>(string name, Vector3 position = default) where T : Collider
    {
        var item = new SceneObject(name);
        item.Transform.Position = position;
        return item.AddComponent<T>();
    }

    /// <summary>
    /// A square with sides of 20, made of two triangles. Their corner order makes them face up, so
    /// rays from below pass through.
    /// </summary>
    private static Mesh Ground(float height) => new()
    {
        Positions = [new(-10, height, -10), new(-10, height, 10), new(10, height, 10), new(10, height, -10)],
        Triangles = [0, 1, 2, 0, 2, 3],
    };

    /// <summary>
    /// Gives the name and the distance with at most two decimals, or an empty text for a miss. The
    /// mask -1 has every bit set.
    /// </summary>
    private static string Hit(Ray ray, float distance = 500, int mask = -1) =>
        Application.Physics.Raycast(ray, distance, mask, out var hit) ? $"{hit.SceneObject.Name} {hit.Distance:0.##}" : "";

    [Fact]
    public void The_nearest_collider_is_hit_where_it_stands_now()
    {
        Add<MeshCollider>("ground").Mesh = Ground(3);
        var ball = Add<SphereCollider>("ball", new Vector3(0, 100, 0));
        // The ball's top is at 100.5, and 200 - 100.5 = 99.5. Later, at height 50 with radius 2,
        // it gives 200 - 52 = 148.
        Assert.Equal("ball 99.5", Hit(_down));
        ball.Transform.Position = new Vector3(5, 100, 0);
        Assert.Equal("ground 197", Hit(_down));
        ball.Transform.Position = new Vector3(0, 50, 0);
        ball.Radius = 2;
        Assert.Equal("ball 148", Hit(_down));
        ball.SceneObject.Layer = Layers.IgnoreRaycast;
        Assert.Equal("ground 197", Hit(_down, mask: Layers.RaycastDefault));
        // The ground is 197 away, just beyond the limit of 196.
        Assert.Equal("", Hit(_down, 196, Layers.RaycastDefault));
    }

    [Fact]
    public void Triggers_are_hit_but_nothing_that_is_off_or_scaled_to_zero()
    {
        var capsule = Add<CapsuleCollider>("actor");
        capsule.IsTrigger = true;
        // Raises the capsule so that its top is at 2, hence the distance of 198.
        capsule.Center = Vector3.UnitY;
        Assert.Equal("actor 198", Hit(_down));
        capsule.Transform.LocalScale = Vector3.Zero;
        Assert.Equal("", Hit(_down));
        // Put back before the next switch, so that each cause of a miss is tested alone.
        capsule.Transform.LocalScale = Vector3.One;
        capsule.Enabled = false;
        Assert.Equal("", Hit(_down));
        capsule.Enabled = true;
        capsule.SceneObject.SetActive(false);
        Assert.Equal("", Hit(_down));
    }

    [Fact]
    public void A_ray_from_inside_or_from_behind_hits_nothing()
    {
        Add<MeshCollider>("ground").Mesh = Ground(0);
        Add<BoxCollider>("box", new Vector3(0, 5, 0));
        Add<SphereCollider>("ball", new Vector3(0, 5, 0));
        Add<CapsuleCollider>("capsule", new Vector3(0, 5, 0));
        // Starts in the middle of all three solid shapes; they are passed over and the ground 5
        // below is hit.
        Assert.Equal("ground 5", Hit(new Ray(new Vector3(0, 5, 0), -Vector3.UnitY)));
        Assert.Equal("", Hit(new Ray(new Vector3(3, -5, 0), Vector3.UnitY)));
    }

    [Fact]
    public void No_ray_slips_between_triangles()
    {
        Add<MeshCollider>("ground").Mesh = Terrain(64);
        // Quarters are exact in binary, so many of these rays fall precisely on corners, edges and
        // diagonals shared by triangles.
        for (var x = 0f; x <= 64; x += 0.25f)
        {
            for (var z = 0f; z <= 64; z += 0.25f)
                Assert.NotEqual("", Hit(new Ray(new Vector3(x, 200, z), -Vector3.UnitY)));
        }
    }

    [Fact]
    public void A_ray_straight_down_meets_what_one_beside_it_meets()
    {
        var random = new Random(1);
        Vector3 Place() => new(random.NextSingle() * 20, random.NextSingle() * 5, random.NextSingle() * 20);
        var corners = Enumerable.Range(0, 600).Select(_ => Place()).ToArray();
        // Pulls the second and third corner to 30 percent of their distance from the first, which
        // leaves 200 small, unconnected triangles.
        for (var i = 0; i < corners.Length; i += 3)
            (corners[i + 1], corners[i + 2]) = (Vector3.Lerp(corners[i], corners[i + 1], 0.3f), Vector3.Lerp(corners[i], corners[i + 2], 0.3f));
        Add<MeshCollider>("soup").Mesh = new() { Positions = corners, Triangles = [.. Enumerable.Range(0, corners.Length)] };

        for (var i = 0; i < 1000; i++)
        {
            var start = Place() + Vector3.UnitY;
            // Off the vertical by a millionth. A start is at most 6 high, so both rays stay close
            // enough for the same rounded text, but this one has no exact zero in X.
            var beside = Vector3.Normalize(new Vector3(1e-6f, -1, 0));
            Assert.Equal(Hit(new Ray(start, beside)), Hit(new Ray(start, -Vector3.UnitY)));
        }
    }

    [Fact]
    public void A_crowd_that_moves_comes_and_goes_is_hit_as_if_each_were_asked()
    {
        var random = new Random(1);
        Vector3 Place() => new(random.Next(60), random.Next(3), random.Next(60));
        var crowd = Enumerable.Range(0, 300).Select(i => Add<SphereCollider>("ball" + i, Place())).ToList();
        for (var round = 0; round < 30; round++)
        {
            // About a third of the changes switch a ball on or off; the others split evenly
            // between a jump and a nudge of 0.1. Queries between the rounds thus meet small and
            // large moves.
            for (var i = 0; i < 60; i++)
            {
                var ball = crowd[random.Next(crowd.Count)];
                if (random.Next(3) == 0)
                    ball.Enabled = !ball.Enabled;
                else
                    ball.Transform.Position = random.Next(2) == 0 ? Place() : ball.Transform.Position + Vector3.UnitX * 0.1f;
            }
            for (var i = 0; i < 30; i++)
            {
                // Starts 5 to 7 high, above all balls, whose centers are 0 to 2 high. No ray
                // begins inside a ball, and the direction never has zero length.
                var start = Place() + Vector3.UnitY * 5;
                var ray = new Ray(start, Vector3.Normalize(Place() - start));
                // Asks each enabled ball by itself. A miss counts as 500, the length of the ray,
                // so it matches a raycast that finds nothing.
                var distances = crowd.Where(ball => ball.Enabled)
                    .Select(ball => ball.Meets(ray, 500, out var distance, out _) ? distance : 500);
                var hit = Application.Physics.Raycast(ray, 500, -1, out var found);
                Assert.Equal(distances.Min(), hit ? found.Distance : 500, 0.02f);
            }
        }
    }

    /// <summary>In any pose, a ray hits a shape where the ray's points start to be inside the shape.</summary>
    [Theory]
    [InlineData(typeof(SphereCollider))]
    [InlineData(typeof(BoxCollider))]
    [InlineData(typeof(CapsuleCollider))]
    public void Shapes_are_met_where_they_begin(Type type)
    {
        var random = new Random(1);
        float Next(float from, float to) => from + (to - from) * random.NextSingle();
        Vector3 Point(float size) => new(Next(-size, size), Next(-size, size), Next(-size, size));

        var shape = (ConvexCollider)new SceneObject("shape").AddComponent(type);
        var (hits, grazed) = (0, 0);
        for (var i = 0; i < 300; i++)
        {
            shape.Transform.SetPose(Point(1), Rotations.FromEuler(Point(180)));
            shape.Transform.LocalScale = new Vector3(Next(0.5f, 2), Next(0.5f, 2), 1);
            // About 6 units to the side, beyond the reach of the shape in any of its poses, so a
            // ray does not begin inside it.
            var start = Point(1) + Vector3.UnitX * 6;
            var ray = new Ray(start, Vector3.Normalize(Point(1.5f) - start));
            var hit = Application.Physics.Raycast(ray, 20, -1, out var found);
            var expected = FirstInside(shape, ray);
            // The two methods may differ if a ray only touches the surface.
            if (MathF.Abs(expected - (hit ? found.Distance : 20)) > 0.03f)
                grazed++;
            if (!hit)
                continue;
            hits++;
            // The normal must have length one and face the ray; the slack of 0.01 allows for
            // grazing hits.
            Assert.Equal(1, found.Normal.Length(), 1e-3f);
            Assert.True(Vector3.Dot(found.Normal, ray.Direction) < 0.01f);
        }
        // Guards the test itself: of 300 rays at least 50 must hit and at least 5 must miss, or
        // the comparison would show little. Up to 3 disagreements are accepted.
        Assert.InRange(hits, 50, 295);
        Assert.InRange(grazed, 0, 3);
    }

    /// <summary>Moves a tiny ball along the ray and uses the overlap test, which works differently.</summary>
    private static float FirstInside(ConvexCollider shape, Ray ray)
    {
        // Steps of 0.01 and a radius of 0.002 keep the error within the caller's tolerance of
        // 0.03. Finding nothing gives 20, the ray's limit, which the caller also uses for a miss.
        for (var distance = 0f; distance < 20; distance += 0.01f)
        {
            if (Overlap.Test(ConvexShape.Ball(ray.At(distance), 0.002f), shape.Shape))
                return distance;
        }
        return 20;
    }

    /// <summary>
    /// Builds a wavy grid of size by size cells, with size + 1 points in a row and two triangles to
    /// a cell.
    /// </summary>
    private static Mesh Terrain(int size)
    {
        var (positions, triangles) = (new List<Vector3>(), new List<int>());
        for (var z = 0; z <= size; z++)
        {
            for (var x = 0; x <= size; x++)
            {
                positions.Add(new Vector3(x, MathF.Sin(x * 0.7f) + MathF.Cos(z * 1.3f), z));
                // The last point of a row and the last row have no cell beyond them, so they add
                // no triangles.
                if (x == size || z == size)
                    continue;
                // Indices of this point and of its neighbor in the next row. With size 64, x = 2
                // and z = 1 they are 67 and 132. Both triangles share the diagonal from a to b + 1
                // and face up like Ground.
                var (a, b) = (z * (size + 1) + x, (z + 1) * (size + 1) + x);
                triangles.AddRange([a, b, b + 1, a, b + 1, a + 1]);
            }
        }
        return new Mesh { Positions = [.. positions], Triangles = [.. triangles] };
    }
}
