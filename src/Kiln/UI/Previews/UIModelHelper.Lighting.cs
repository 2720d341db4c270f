/*
 * Gives the previewed model a directional light of its own and a reflection plane. SwitchLight
 * creates the light when it is first needed and afterwards only enables or disables it.
 * UpdateReflect requests a plane keyed by the model's instance id, and TuneReflection, handed over
 * as the callback, passes on the stored settings. The shared _planeId ties the plane to one model
 * and is cleared when the plane goes.
 */
using System.Numerics;
using Hearth;

/// <remarks>The model's own light, and a mirror below it.</remarks>
public partial class UIModelHelper
{
    /// <summary>Tilted a little, because the interface's camera would see a level mirror edge-on.</summary>
    private static readonly Vector3 _mirrorAngles = new(-1, 0, 0);

    [Stored] public bool m_OnLighting;
    [Stored] public Color m_LightColor = Color.White;
    [Stored] public uint m_LightIntensity = 1;
    [Stored] public Vector3 m_LightRotation;

    [Stored] public bool m_EnabledReflection;
    [Stored] public Vector3 m_ReflectionArea = new(0.1f);
    [Stored] public float m_ReflectionOffset = 0.02f;
    [Stored] public EReflectTextureSize m_ReflectTextureSize = EReflectTextureSize.S1024;

    /// <summary>Kept for the scripts.</summary>
    [Stored] public float m_ReflectIntensity = 0.5f;

    private Light? _light;

    /// <summary>0 if there is no mirror.</summary>
    private int _planeId;

    /// <summary>Edge length in pixels.</summary>
    public enum EReflectTextureSize { S128 = 128, S256 = 256, S512 = 512, S1024 = 1024 }

    private static IComponentEmployee? Services => AssemblyBridge.Instance.ComponentEmployer;

    private void SwitchLight(bool on)
    {
        if (on && _light is null)
        {
            _light = PreviewObjects.NewChild("Lighting", Transform).SceneObject.AddComponent<Light>();
            (_light.Kind, _light.CullingMask) = (LightKind.Directional, Layers.MaskOf(_layer));
            // Runs just for a new light; fields changed later reach an existing one through
            // DEBUGRefresh.
            TuneLight();
        }
        if (_light.IsAlive())
            _light.Enabled = on;
    }

    private void TuneLight() =>
        (_light!.Transform.LocalEulerAngles, _light.Color, _light.Intensity) = (m_LightRotation, m_LightColor, m_LightIntensity);

    private void UpdateReflect()
    {
        if (!m_ModelGo.IsAlive())
            return;
        // A plane belongs to one model: if the id is 7 and the new model's is 9, plane 7 goes
        // first. With no plane the id is 0 and the call does nothing.
        if (_planeId != m_ModelGo.InstanceId)
            DestroyReflection();
        if (!m_EnabledReflection)
            return;
        // Set before the request, because TuneReflection gives up on 0 and would do nothing if
        // called back at once.
        _planeId = m_ModelGo.InstanceId;
        Services?.ShowReflectionPlane(_planeId, m_ModelGo.Transform.Position, TuneReflection);
    }

    private void TuneReflection()
    {
        // The plane may be destroyed before this callback arrives, which leaves the id at 0.
        if (_planeId == 0 || Services is not { } game)
            return;
        game.SetReflectionTextureSize(_planeId, (int)m_ReflectTextureSize);
        game.SetReflectionRotation(_planeId, _mirrorAngles);
        game.SetReflectionArea(_planeId, m_ReflectionArea);
        game.SetReflectionOffset(_planeId, m_ReflectionOffset);
        SetReflectionOrder();
        game.SetReflectionCullMask(_planeId, Layers.MaskOf(_layer));
    }

    private void SetReflectionOrder()
    {
        if (_planeId != 0 && WindowCanvas is { } canvas)
            Services?.SetReflectionOrder(_planeId, canvas.SortingOrder);
    }

    private void DestroyReflection()
    {
        if (_planeId != 0)
            Services?.DestroyReflectionPlane(_planeId);
        _planeId = 0;
    }
}
