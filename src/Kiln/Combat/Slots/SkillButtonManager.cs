using Hearth;

namespace zr;

/// <summary>Finds the button of a skill slot, for example to point at it.</summary>
[ScriptVisible]
public class SkillButtonManager : Singleton<SkillButtonManager>
{
    private readonly Dictionary<uint, SceneObject> _buttons = [];

    public void AddButton(uint hole, SceneObject button) => _buttons[hole] = button;

    public void RemoveButton(uint hole) => _buttons.Remove(hole);

    public SceneObject? GetButton(uint hole) => _buttons.GetValueOrDefault(hole);

    /// <summary>Removes the button only if it still holds the slot: a new display's button may already have replaced it.</summary>
    internal void RemoveButton(uint hole, SceneObject button)
    {
        if (GetButton(hole) == button)
            RemoveButton(hole);
    }
}
