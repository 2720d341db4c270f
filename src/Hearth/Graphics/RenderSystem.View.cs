using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>Fills in the values that everything in a camera's picture shares, such as matrices, lights and fog.</summary>
public sealed partial class RenderSystem
{
    /// <summary>Radius around a camera's subject that shows a person from head to foot.</summary>
    private const float SubjectRadius = 1.2f;

    /// <summary>Seconds after which the shaders' time restarts at 0. Larger numbers are too coarse for smooth motion.</summary>
    private const int SecondsOfShaders = 1000;

    private static readonly Comparison<(float Distance, Light Light)> _byDistance = (a, b) =>
        a.Distance != b.Distance ? a.Distance.CompareTo(b.Distance) : a.Light.InstanceId.CompareTo(b.Light.InstanceId);

    private readonly List<(float Distance, Light Light)> _lightsByDistance = [];

    private ViewValues ViewOf(Camera camera, Span<int> lightsOfLayer)
    {
        var around = camera.Surroundings ?? Application.Scenes.Active.Surroundings;
        var pixels = camera.PixelRect;
        var sky = camera.SkyMaterial.IsAlive() ? camera.SkyMaterial : around.SkyMaterial;
        var view = new ViewValues
        {
            ViewProjection = camera.WorldToCamera * camera.Projection,
            Eye = new Vector4(camera.Transform.Position, (float)(Application.Clock.ExactTime % SecondsOfShaders)),
            Forward = new Vector4(camera.Transform.Forward, camera.Orthographic ? 1 : 0),
            FogColor = (Vector4)around.FogColor with { W = around.Fog ? 1 : 0 },
            FogRange = new Vector4(
                around.FogStart, 1 / Math.Max(around.FogEnd - around.FogStart, 0.01f),
                2 / Math.Max(pixels.Width, 1), 2 / Math.Max(pixels.Height, 1)),
            AmbientSky = Linear(around.AmbientSky),
            AmbientGround = Linear(around.AmbientGround),
            SkyTop = sky.IsAlive() ? sky.GetColor("_Top") : around.SkyTop,
            SkyHorizon = sky.IsAlive() ? sky.GetColor("_Horizon") : around.SkyHorizon,
            Ranges = new Vector4(Quality.ShadowDistance, Quality.DetailRange, 0, 0),
            Subject = camera.Subject is { } subject ? new Vector4(subject, SubjectRadius) : default,
        };
        ChooseLights(camera.Transform.Position, ref view, lightsOfLayer);
        return view;
    }

    /// <summary>The projector's camera has the lowest depth, so its picture is ready for all others.</summary>
    private void AddShadow(Camera camera, DrawList list, ref ViewValues view)
    {
        (list.ShadowPicture, list.ShadowedLayers) = (null, 0);
        if (Shadow is not { ActiveCamera: { } light } projector || light == camera)
            return;
        (list.ShadowPicture, list.ShadowedLayers) = (light.Target, ~projector.CullingMask);
        view.ShadowProjection = light.WorldToCamera * light.Projection;
        view.ShadowTint = Linear(projector.Tint) with { W = Quality.Shadows > 1 ? 1f / light.Target!.Width : 0 };
    }

    /// <summary>Takes suns first, then other directional lights, then the nearest others, up to the shaders' limit.</summary>
    private void ChooseLights(Vector3 eye, ref ViewValues view, Span<int> lightsOfLayer)
    {
        lightsOfLayer.Clear();
        _lightsByDistance.Clear();
        foreach (var light in _lights)
        {
            var distance = light.IsSun ? -2
                : light.Kind == LightKind.Directional ? -1
                : Math.Max(0, Vector3.Distance(light.Transform.Position, eye) - light.Range);
            _lightsByDistance.Add((distance, light));
        }
        CollectionsMarshal.AsSpan(_lightsByDistance).Sort(_byDistance);
        for (var i = 0; i < Math.Min(_lightsByDistance.Count, ViewValues.MostLights); i++)
            view.Lights[i] = Describe(_lightsByDistance[i].Light, 1 << i, lightsOfLayer);
    }

    private static LightValues Describe(Light light, int bit, Span<int> lightsOfLayer)
    {
        for (var layer = 0; layer < 32; layer++)
        {
            if ((light.CullingMask & (1 << layer)) != 0)
                lightsOfLayer[layer] |= bit;
        }
        return new LightValues
        {
            Place = light.Kind == LightKind.Directional
                ? new Vector4(-light.Direction, 0)
                : new Vector4(light.Transform.Position, 1 / Math.Max(light.Range, 0.01f)),
            Color = Linear(light.Color) * light.Intensity,
        };
    }

    /// <summary>Converts a colour to linear light, in which lights can be added up.</summary>
    private static Vector4 Linear(Color color) => new(Linear(color.R), Linear(color.G), Linear(color.B), color.A);

    private static float Linear(float value) =>
        value <= 0.04045f ? value / 12.92f : MathF.Pow((value + 0.055f) / 1.055f, 2.4f);
}
