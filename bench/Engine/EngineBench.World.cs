/*
 * Builds a map of hills and houses, then measures downward rays against it, paths over a
 * navigation mesh baked from it, and frames with 400 walking actors. The order matters:
 * AnywhereWalkable asks the navigation mesh, so BakeMesh must come before places are chosen or
 * actors added. One random generator with a fixed seed supplies houses, rays and places, so the
 * sequence of calls decides what each gets.
 */
using System.Collections;
using System.Numerics;
using Hearth;

namespace Kiln.Bench;

/// <summary>Measures rays, paths and objects on a hilly map with buildings.</summary>
internal sealed partial class EngineBench
{
    private const int MapSize = 200;
    private const int RayCount = 100_000;
    private const int PathCount = 5_000;
    private const int ActorCount = 400;

    /// <summary>Frames after which the runtime no longer compiles the engine's code anew, even if nothing ran before.</summary>
    private const int WarmUpFrames = 4_000;

    private readonly Random _random = new(1);

    /// <summary>Milliseconds per frame of the bare engine with 400 actors. Other benches compare their crowds with this time.</summary>
    public double CrowdMilliseconds()
    {
        using var app = new Application();
        BakeMesh(BuildMap());
        AddCrowd();
        Step(app, WarmUpFrames, () => { });
        return MillisecondsPerFrame(app, 200, () => { });
    }

    private void MeasureWorld()
    {
        using var app = new Application();
        var map = BuildMap();
        RateAtLeast(100_000, RayCount / BestSeconds(5, CastRays), "downward rays a second", "against a map of 50,000 triangles");

        BakeMesh(map);
        // One place more than paths, since path i leads from place i to place i + 1. They are
        // chosen before the timing starts.
        var places = Enumerable.Range(0, PathCount + 1).Select(_ => AnywhereWalkable()).ToArray();
        RateAtLeast(5_000, PathCount / BestSeconds(5, () => FindPaths(places)), "paths a second", "between any two places of the map");

        AddCrowd();
        const string workload = "400 actors of 30 bones that walk, look for the ground, run a routine and carry a trigger";
        TimeAtMost(2, MillisecondsPerFrame(app, 200, () => { }), "ms a frame", workload);
        AtMost(0, BytesPerFrame(app, 200, () => { }), "bytes allocated a frame", workload);
    }

    private static void BakeMesh(SceneObject map)
    {
        var source = new NavMeshSource();
        source.Add(map, Layers.Collision);
        source.Starts.Add(GroundAt(1, 1));
        Application.Navigation.Use(NavMeshBaker.Bake(source)!);
    }

    private void AddCrowd()
    {
        for (var i = 0; i < ActorCount; i++)
            AddActor(AnywhereWalkable());
    }

    /// <summary>
    /// The height stays between -6 and 6 and depends only on x and z, so the map's corners and the
    /// places tried later follow the same hills.
    /// </summary>
    private static Vector3 GroundAt(float x, float z) => new(x, 6 * MathF.Sin(x * 0.04f) * MathF.Cos(z * 0.05f), z);

    private SceneObject BuildMap()
    {
        // 158 by 158 squares of two triangles make 49,928, the 50,000 that the workload names.
        const int steps = 158;
        var (positions, triangles) = (new List<Vector3>(), new List<int>());
        for (var z = 0; z <= steps; z++)
        {
            for (var x = 0; x <= steps; x++)
            {
                positions.Add(GroundAt(x * MapSize / (float)steps, z * MapSize / (float)steps));
                // The last row and column only close the squares before them; a square starting
                // there would point past the grid.
                if (x == steps || z == steps)
                    continue;
                // A row has 159 corners. For x = 2 and z = 1, here is 161 and beyond is 320, which
                // gives the triangles 161, 320, 321 and 161, 321, 162.
                var here = z * (steps + 1) + x;
                var beyond = here + steps + 1;
                triangles.AddRange([here, beyond, beyond + 1, here, beyond + 1, here + 1]);
            }
        }

        var map = new SceneObject("map") { Layer = Layers.Collision };
        map.AddComponent<MeshCollider>().Mesh = new Mesh { Positions = [.. positions], Triangles = [.. triangles] };
        for (var i = 0; i < 60; i++)
        {
            var house = new SceneObject("house", map.Transform) { Layer = Layers.Collision };
            house.Transform.Position = new Vector3(Between(10, MapSize - 10), 0, Between(10, MapSize - 10));
            house.Transform.EulerAngles = new Vector3(0, Between(0, 90), 0);
            house.AddComponent<BoxCollider>().Size = new Vector3(Between(2, 12), 30, Between(2, 6));
        }
        return map;
    }

    private float Between(float from, float to) => from + (to - from) * _random.NextSingle();

    private Vector3 AnywhereWalkable()
    {
        // Draws again until Sample accepts the place, so it returns only if part of the map is
        // walkable.
        while (true)
        {
            var place = GroundAt(Between(0, MapSize), Between(0, MapSize));
            if (Application.Navigation.Sample(place, 0.05f, 0, out _))
                return place;
        }
    }

    private void CastRays()
    {
        for (var i = 0; i < RayCount; i++)
        {
            // From a height of 200, a length of 500 reaches well below the lowest ground. A miss
            // throws, so that rays that find nothing cannot pass as fast ones.
            var ray = new Ray(new Vector3(Between(0, MapSize), 200, Between(0, MapSize)), -Vector3.UnitY);
            if (!Application.Physics.Raycast(ray, 500, 1 << Layers.Collision, out _))
                throw new InvalidOperationException($"no ground below {ray.Origin}");
        }
    }

    private static void FindPaths(Vector3[] places)
    {
        Span<Vector3> corners = stackalloc Vector3[Navigation.MostCorners];
        for (var i = 0; i < PathCount; i++)
        {
            // Anything but a complete path throws, so the rate counts only paths that reach their
            // end.
            if (Application.Navigation.FindPath(places[i], places[i + 1], 0, corners, out _) != NavPathStatus.Complete)
                throw new InvalidOperationException($"no path from {places[i]} to {places[i + 1]}");
        }
    }

    private static void AddActor(Vector3 place)
    {
        var actor = new SceneObject("actor") { Layer = Layers.Player };
        actor.Transform.Position = place;
        var parent = actor.Transform;
        // Every third bone becomes the parent of those after it. This gives a chain of ten, bones
        // 0, 3, 6 up to 27, each with two side bones: bones 1, 2 and 3 hang on bone 0.
        for (var bone = 0; bone < 30; bone++)
        {
            var child = new SceneObject("bone", parent).Transform;
            parent = bone % 3 == 0 ? child : parent;
        }
        actor.AddComponent<CapsuleCollider>().IsTrigger = true;
        actor.AddComponent<Walker>();
        actor.AddComponent<Blinker>();
    }

    /// <summary>Walks in a circle on the ground, as an actor's mover does.</summary>
    private sealed class Walker : Behaviour
    {
        protected internal override void OnUpdate()
        {
            Transform.Turn(new Vector3(0, 1, 0));
            var place = Transform.Position + Transform.Forward * (3 * Application.Clock.Delta);
            var down = new Ray(place with { Y = 200 }, -Vector3.UnitY);
            // Only the Collision layer is asked, so actors do not hit each other. Without ground
            // below, the walker stays where it is and keeps turning until a step leads back over
            // the map.
            if (Application.Physics.Raycast(down, 500, 1 << Layers.Collision, out var ground))
                Transform.Position = ground.Point;
        }
    }

    private sealed class Blinker : Behaviour
    {
        /// <summary>
        /// One object serves all the waits, so the routine creates no new one for each pause.
        /// </summary>
        private readonly WaitForSeconds _pause = new(0.1f);

        protected internal override void OnEnabled() => StartRoutine(Blink());

        private IEnumerator Blink()
        {
            while (true)
                yield return _pause;
        }
    }
}
