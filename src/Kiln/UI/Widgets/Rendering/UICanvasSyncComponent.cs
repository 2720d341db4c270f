using Hearth;

/// <summary>Shows and hides its canvas and some objects together with another canvas.</summary>
[ScriptVisible]
public class UICanvasSyncComponent : Behaviour
{
    [Stored] public Canvas? m_TargetCanvas;
    [Stored] public SceneObject?[] m_SceneObjects = [];

    private Canvas? _canvas;

    /// <summary>Null until a state is first applied.</summary>
    private bool? _lastState;

    protected override void OnStart() => _canvas = GetComponent<Canvas>();

    protected override void OnUpdate()
    {
        if (AssemblyBridge.Instance.ComponentEmployer is null || !m_TargetCanvas.IsAlive() || m_TargetCanvas.Enabled == _lastState)
            return;
        var shown = m_TargetCanvas.Enabled;
        _lastState = shown;
        if (_canvas.IsAlive())
            _canvas.Enabled = shown;
        foreach (var target in m_SceneObjects)
            SceneObjectHelper.SetActive(target, shown);
    }
}
