/*
 * Replaces the engine's four shadow settings with the ones stored here when the component starts,
 * and puts the earlier values back when it is destroyed.
 */
using Hearth;

/// <summary>Applies a scene's shadow settings to the engine while the scene is loaded.</summary>
public class PBRSceneQualitySettingSwitch : Behaviour
{
    [Stored] public int Shadows;
    [Stored] public int ShadowResolution;
    [Stored] public float ShadowDistance;
    [Stored] public int ShadowmaskMode;

    private (int, int, float, int)? _saved;

    private static (int, int, float, int) EngineSettings
    {
        get => (Engine.Shadows, Engine.ShadowResolution, Engine.ShadowDistance, Engine.ShadowMaskMode);
        set => (Engine.Shadows, Engine.ShadowResolution, Engine.ShadowDistance, Engine.ShadowMaskMode) = value;
    }

    private static QualitySettings Engine => Application.Rendering.Quality;

    /// <summary>
    /// The right side is evaluated in full before anything is assigned, so the engine's earlier
    /// values are captured before the scene's overwrite them.
    /// </summary>
    protected override void OnStart() => (_saved, EngineSettings) = (EngineSettings, (Shadows, ShadowResolution, ShadowDistance, ShadowmaskMode));

    protected override void OnDestroyed()
    {
        // Null if OnStart never ran; nothing was changed then, so nothing is restored.
        if (_saved is { } saved)
            EngineSettings = saved;
    }
}
