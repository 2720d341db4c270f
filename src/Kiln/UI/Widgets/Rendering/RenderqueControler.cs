/*
 * Compares the canvas's enabled state with the last one seen in each late update, and acts only on
 * a change. RenderqueueComponent registers its object here, on the root canvas, and removes it
 * when it leaves; UIMaskEffect receives the OnSetCanvasEnabled message.
 */
using Hearth;

/// <summary>Notifies effects when their window's canvas is shown or hidden, and restarts them when it is shown.</summary>
[ScriptVisible]
public class RenderqueControler : Behaviour
{
    /// <summary>Marks a canvas whose effects continue by themselves.</summary>
    private const string IgnoreTag = "Ignore";

    private readonly List<SceneObject> _effects = [];
    private Canvas? _canvas;
    private bool _wasEnabled = true;

    public void AddRenderqueComponent(SceneObject? effect)
    {
        if (effect is not null && !_effects.Contains(effect))
            _effects.Add(effect);
    }

    public void RemoveRenderqueComponent(SceneObject? effect)
    {
        if (effect is not null)
            _effects.Remove(effect);
    }

    protected override void OnCreated()
    {
        _canvas = GetComponent<Canvas>();
        _wasEnabled = _canvas?.Enabled ?? true;
    }

    protected override void OnLateUpdate()
    {
        if (!_canvas.IsAlive() || _canvas.Enabled == _wasEnabled)
            return;
        // Stored before the tag test, so a change that was ignored is not reported later if the
        // tag changes.
        _wasEnabled = _canvas.Enabled;
        if (SceneObject.Tag == IgnoreTag)
            return;
        // Loops over a copy, since restarting or messaging an effect can run code that adds or
        // removes entries.
        foreach (var effect in _effects.ToArray())
        {
            if (!effect.IsAlive())
                continue;
            if (_wasEnabled && effect.ActiveSelf)
            {
                effect.SetActive(false);
                effect.SetActive(true);
            }
            effect.SendMessage("OnSetCanvasEnabled", _wasEnabled);
        }
    }

    protected override void OnDestroyed() => _effects.Clear();
}
