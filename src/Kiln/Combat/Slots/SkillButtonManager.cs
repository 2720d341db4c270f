using Hearth;

namespace zr;

/// <summary>Knows the button of each skill slot, for whoever wants to point at one.</summary>
[ScriptVisible]
public class SkillButtonManager : Singleton<SkillButtonManager>
{
    private readonly Dictionary<uint, SceneObject> _buttons = [];

    public void AddButton(uint hole, SceneObject button) => _buttons[hole] = button;

    public void RemoveButton(uint hole) => _buttons.Remove(hole);

    public SceneObject? GetButton(uint hole) => _buttons.GetValueOrDefault(hole);

    /// <summary>The button of a new display may have taken the place before the old one ends.</summary>
    internal void RemoveButton(uint hole, SceneObject button)
    {
        if (GetButton(hole) == button)
            RemoveButton(hole);
    }
}
