/*
 * Keeps a static list of buttons for each group object, so that a click on one can update the
 * marks of all. OnStart enters the button in its group's list, Choose shows its mark and hides the
 * others, and OnDestroyed takes it out again.
 */
using Hearth;
using zr.ui.wui;

/// <summary>Marks the last pressed button of a group.</summary>
[ScriptVisible]
public class ButtonToggle : Behaviour
{
    private static readonly Dictionary<SceneObject, List<ButtonToggle>> _groups = [];

    /// <summary>Must be the same object for all buttons of the group.</summary>
    [Stored] public SceneObject? m_TogglGroup;

    /// <summary>Shown while this button is chosen.</summary>
    [Stored] public SceneObject? m_CheckMask;

    /// <summary>
    /// The key under which the button was entered; null if it never joined, in which case
    /// OnDestroyed has nothing to undo.
    /// </summary>
    private SceneObject? _group;

    static ButtonToggle() => Kiln.Singletons.Register(_groups.Clear);

    protected override void OnStart()
    {
        if (!m_TogglGroup.IsAlive())
        {
            GameDebug.LogError("[ButtonToggle]TogglGroup is null");
            return;
        }
        _group = m_TogglGroup;
        EventTriggerListener.GetListener(SceneObject)!.onPointerClick += Choose;
        if (!_groups.TryGetValue(_group, out var buttons))
            _groups.Add(_group, buttons = []);
        buttons.Add(this);
    }

    protected override void OnDestroyed()
    {
        if (_group is null || !_groups.TryGetValue(_group, out var buttons))
            return;
        buttons.Remove(this);
        // An empty list is dropped so that the static dictionary does not keep the group object
        // referenced.
        if (buttons.Count == 0)
            _groups.Remove(_group);
    }

    private void Choose(SceneObject go)
    {
        foreach (var button in _groups[_group!])
            SceneObjectHelper.SetActive(button.m_CheckMask, button == this);
    }
}
