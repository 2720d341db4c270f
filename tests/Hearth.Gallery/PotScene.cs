/*
 * Sets up the basic scene: main camera, sun, fog, three jars, four figures in different materials
 * and the ground. Lathe turns the profiles into meshes, and Put makes objects of them with a
 * shadow beneath. Dusk changes the lights of a finished scene instead of building one, so it needs
 * Build and also EffectScene.Build, which makes the lantern.
 */
using System.Numerics;

namespace Hearth.Gallery;

/// <summary>A glazed pot on a turning wheel under the light of the day.</summary>
internal static class PotScene
{
    private static readonly Color32 s_terracotta = new(0xC7, 0x63, 0x3B);
    private static readonly Color32 s_celadon = new(0x8F, 0xB9, 0x96);
    private static readonly Color32 s_cobalt = new(0x2F, 0x4F, 0x93);
    private static readonly Color32 s_cream = new(0xF5, 0xE9, 0xD5);
    private static readonly Color32 s_ash = new(0xB8, 0xB1, 0xA6);

    public static void Build()
    {
        // PanelScene, Player and others reach this camera through Camera.Main, so it must exist
        // before they use it.
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        camera.Transform.Position = new Vector3(0, 2.2f, -6);
        camera.Transform.LookAt(new Vector3(0, 0.9f, 0));
        camera.FieldOfView = 40;

        var sun = new SceneObject("Sun").AddComponent<Light>();
        sun.Color = new Color(1, 0.93f, 0.8f);
        sun.Transform.EulerAngles = new Vector3(40, 35, 0);
        Application.Scenes.Active.Surroundings.Fog = true;

        // The profile climbs the outside to the lip at 1.78, then goes down inside the neck and
        // closes on the axis at 1.3, so that one can look into the jar.
        Vector2[] jar =
        [
            new(0, 0), new(0.42f, 0), new(0.46f, 0.04f), new(0.62f, 0.3f), new(0.74f, 0.62f), new(0.76f, 0.9f),
            new(0.68f, 1.2f), new(0.5f, 1.42f), new(0.36f, 1.52f), new(0.34f, 1.62f), new(0.42f, 1.74f),
            new(0.40f, 1.78f), new(0.35f, 1.74f), new(0.28f, 1.6f), new(0.28f, 1.5f), new(0, 1.3f),
        ];
        // Glaze is full from 1.4 upwards and fades to nothing at 0.1. At height 0.9 it is 0.8 /
        // 1.3, an alpha of 156.
        Put("Jar", Lathe.Turn(jar, 24, s_terracotta, s_celadon, 0.1f, 1.4f), new Vector3(-1.1f, 0, 0));
        Put("Blue jar", Lathe.Turn(jar, 24, s_cream, s_cobalt, 0.1f, 1.4f), new Vector3(1.1f, 0, 0.2f));
        // The glaze range of 5 to 6 lies above the whole jar, so alpha is 0 everywhere and Put
        // removes the glaze.
        Put("Bare jar", Lathe.Turn(jar, 16, s_terracotta, default, 5, 6), new Vector3(0, 0, 2.5f));
        string[] looks = ["Hearth/Clay", "Hearth/Outline", "Hearth/Dissolve", "Hearth/Stone"];
        for (var i = 0; i < looks.Length; i++)
        {
            var look = new Material(looks[i]);
            look.SetFloat("_Progress", 0.55f);
            look.SetFloat("_StoneProgress", 0.5f);
            var figure = PegFigure.Make(looks[i], look);
            // They stand at x = -3.6, -1.2, 1.2 and 3.6, the middle two nearer to the camera.
            figure.Transform.Position = new Vector3(-3.6f + i * 2.4f, 0, i is 1 or 2 ? -1.2f : 0.6f);
            figure.Transform.EulerAngles = new Vector3(0, 200, 0);
            PutShadow(figure.Transform, 1.2f);
        }
        // Runs from the rim to the centre, unlike the jars. Lathe takes the side of its triangles
        // from this order, so turning it round would make the ground face down.
        Vector2[] ground = [new(80, 0), new(40, 0), new(20, 0), new(12, 0), new(8, 0), new(6, 0), new(4, 0), new(2, 0), new(0, 0)];
        Put("Ground", Lathe.Turn(ground, 32, s_celadon, default, 5, 6), new Vector3(0, 0, 0));
    }

    /// <summary>The same place when the sun has gone and only a lantern burns.</summary>
    public static void Dusk()
    {
        var around = Application.Scenes.Active.Surroundings;
        (around.SkyTop, around.SkyHorizon, around.FogColor) = (new Color(0.13f, 0.14f, 0.28f), new Color(0.62f, 0.38f, 0.38f), new Color(0.42f, 0.3f, 0.38f));
        (around.AmbientSky, around.AmbientGround) = (new Color(0.34f, 0.36f, 0.52f), new Color(0.3f, 0.22f, 0.24f));
        // Both lights are found by name and taken for granted: a missing Sun or Lantern throws
        // here, after the sky has already changed.
        var sun = SceneObject.Find("Sun")!.GetComponent<Light>()!;
        (sun.Color, sun.Intensity) = (new Color(0.5f, 0.55f, 0.85f), 0.35f);
        var lantern = SceneObject.Find("Lantern")!.GetComponent<Light>()!;
        (lantern.Range, lantern.Intensity) = (9, 4);
    }

    /// <summary>A soft round shadow on the ground.</summary>
    private static void PutShadow(Transform owner, float size)
    {
        // As a child of its owner it moves along with it. The height of 0.01 keeps it from lying
        // in the same plane as the ground, where the two would flicker.
        var shadow = new SceneObject("Shadow", owner);
        shadow.Transform.LocalPosition = new Vector3(0, 0.01f, 0);
        shadow.Transform.LocalEulerAngles = new Vector3(90, 0, 0);
        shadow.Transform.LocalScale = new Vector3(size);
        shadow.AddComponent<MeshHolder>().Mesh = Mesh.Quad();
        shadow.AddComponent<MeshRenderer>().SharedMaterial = new Material("Hearth/Shadow");
    }

    private static void Put(string name, Mesh mesh, Vector3 place)
    {
        // A mesh without any visible glaze gets an empty array instead of one transparent entry
        // for each vertex. This applies to the bare jar and the ground.
        if (mesh.Glazes.All(glaze => glaze.A == 0))
            mesh.Glazes = [];
        var thing = new SceneObject(name);
        thing.Transform.Position = place;
        thing.AddComponent<MeshHolder>().Mesh = mesh;
        thing.AddComponent<MeshRenderer>().SharedMaterial = new Material("Hearth/Clay");
        // The ground is known by its name alone; under any other name it would get a shadow of its
        // own.
        if (name != "Ground")
            PutShadow(thing.Transform, 2.2f);
    }
}
