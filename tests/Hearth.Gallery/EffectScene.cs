/*
 * Puts sparks, smoke, a flying trail and a point light into the scene, then shows a second figure
 * as a picture on the interface. That figure stands far below the world, where its own camera
 * draws it into a texture that a RawImage under the canvas displays. Build needs an object named
 * Canvas, which PanelScene.Build makes, so that must run first. PotScene.Dusk later finds the
 * light made here by its name.
 */
using System.Numerics;

namespace Hearth.Gallery;

/// <summary>Sparks, smoke, a trail, a lantern's light and a preview of a figure inside the panel.</summary>
internal static class EffectScene
{
    public static void Build()
    {
        var sparks = new SceneObject("Sparks").AddComponent<ParticleSystem>();
        sparks.Transform.Position = new Vector3(0, 1.5f, 2.5f);
        sparks.Transform.EulerAngles = new Vector3(-90, 0, 0);
        sparks.SharedMaterial = new Material("Hearth/Glow");
        (sparks.Rate, sparks.StartSpeed, sparks.StartLifetime, sparks.StartSize, sparks.Gravity) = (60, 3, 1.2f, 0.06f, 3);
        (sparks.StartColor, sparks.EndColor, sparks.Stretch) = (new Color(1, 0.7f, 0.3f), new Color(1, 0.3f, 0.1f, 0), 0.05f);

        var smoke = new SceneObject("Smoke").AddComponent<ParticleSystem>();
        smoke.Transform.Position = new Vector3(1.1f, 1.7f, 0.2f);
        smoke.Transform.EulerAngles = new Vector3(-90, 0, 0);
        smoke.SharedMaterial = new Material("Hearth/Particle");
        (smoke.Rate, smoke.StartSpeed, smoke.StartLifetime, smoke.StartSize, smoke.EndSize) = (8, 0.6f, 2.5f, 0.3f, 3);
        (smoke.StartColor, smoke.Spin, smoke.FadeIn) = (new Color(0.96f, 0.91f, 0.84f, 0.5f), 30, 0.3f);

        var sword = new SceneObject("Sword").AddComponent<TrailRenderer>();
        sword.SharedMaterial = new Material("Hearth/Glow");
        (sword.Lifetime, sword.StartWidth, sword.StartColor) = (0.5f, 0.25f, new Color(0.5f, 0.7f, 1));
        sword.SceneObject.AddComponent<Circling>();

        // PotScene.Dusk looks this object up as "Lantern" and widens its light, so the name must
        // stay the same in both places.
        var lantern = new SceneObject("Lantern").AddComponent<Light>();
        (lantern.Kind, lantern.Range, lantern.Color, lantern.Intensity) = (LightKind.Point, 4, new Color(1, 0.55f, 0.2f), 3);
        lantern.Transform.Position = new Vector3(0, 0.8f, 0.6f);

        Preview();
    }

    private static void Preview()
    {
        var figure = PegFigure.Make("Preview", new Material("Hearth/Clay"));
        figure.SetLayerOfTree(Layers.UIPreview);
        // PanelScene takes just the UI layer from the main camera, so it is the distance of 1000
        // that keeps this figure out of the main view.
        figure.Transform.Position = new Vector3(0, -1000, 0);
        figure.Transform.EulerAngles = new Vector3(0, 180, 0);
        var camera = new SceneObject("Preview camera").AddComponent<Camera>();
        (camera.Clear, camera.Background, camera.CullingMask, camera.Depth) = (CameraClear.Color, Color.Clear, 1 << Layers.UIPreview, -999);
        camera.Transform.Position = new Vector3(0, -999.1f, -5);
        // From 5 away, 25 degrees cover about 2.2 units, centred 0.9 above the feet. That runs
        // from -0.2 to 2.0 and holds the whole figure, whose head ends at 1.93.
        camera.FieldOfView = 25;
        // The texture is square like the picture of 160 by 160 that shows it; change both together
        // or the figure looks stretched.
        camera.Target = RenderTexture.GetTemporary(512, 512, 16);
        var picture = new SceneObject("Picture", SceneObject.Find("Canvas")!.Transform).AddComponent<RawImage>();
        picture.Texture = camera.Target;
        picture.Rect.AnchoredPosition = new Vector2(-360, 110);
        picture.Rect.SizeDelta = new Vector2(160, 160);
    }

    /// <summary>
    /// Inside EffectScene this hides the namespace's other Circling, which flies round its starting
    /// place. This one uses fixed world coordinates: a circle of radius 1 about x = 2.6, once in
    /// about 1.05 seconds, so a trail of 0.5 seconds covers nearly half of it.
    /// </summary>
    private sealed class Circling : Behaviour
    {
        protected override void OnUpdate()
        {
            var (sin, cos) = MathF.SinCos(Application.Clock.Time * 6);
            Transform.Position = new Vector3(2.6f + cos, 1.6f + 0.3f * sin, sin);
        }
    }
}
