using Hearth;

/// <summary>Makes its camera add a faint light for everything that it draws, so that bright places show overdraw.</summary>
public class DebugOverdrawMode : Behaviour
{
    private const string UsualShader = "Custom/Overdraw";

    private Camera? _camera;
    private (bool Fog, CameraClear Clear, Color Background) _before;
    private bool _isRemembered;

    [Stored] public Shader? m_OverdrawShader;

    /// <summary>Whether the view was switched on; stays true while the component is disabled.</summary>
    public bool bChanged { get; private set; }

    private static Surroundings Surroundings => Application.Scenes.Active.Surroundings;

    public void ChangeMode()
    {
        if (bChanged)
            Restore();
        else
            Apply();
        bChanged = !bChanged;
    }

    protected override void OnCreated()
    {
        Remember();
        Surroundings.Fog = false;
    }

    protected override void OnEnabled() => bChanged |= Apply();

    protected override void OnDisabled() => Restore();

    /// <summary>Remembers the settings once, before anything is changed.</summary>
    private void Remember()
    {
        if (_isRemembered)
            return;
        (_isRemembered, _camera) = (true, GetComponent<Camera>());
        _before = (Surroundings.Fog, _camera?.Clear ?? default, _camera?.Background ?? default);
    }

    private bool Apply()
    {
        Remember();
        m_OverdrawShader ??= Shader.Find(UsualShader);
        if (m_OverdrawShader == null || !_camera.IsAlive())
            return false;

        Surroundings.Fog = false;
        (_camera.Clear, _camera.Background, _camera.ReplacementShader) = (CameraClear.Color, Color.Black, m_OverdrawShader);
        return true;
    }

    private void Restore()
    {
        Surroundings.Fog = _before.Fog;
        if (_camera.IsAlive())
            (_camera.Clear, _camera.Background, _camera.ReplacementShader) = (_before.Clear, _before.Background, null);
    }
}
