using System.Numerics;
using Hearth;
using zr.ui.wui;

/// <summary>Moves, shows or greys its object according to a toggle that the template binds.</summary>
[ScriptVisible]
public class ToggleChange : Behaviour
{
    [ScriptVisible]
    public enum ChangeType
    {
        ACTIVE = 0,
        POSITION = 1,

        /// <summary>Neither moves nor hides the object, which may still be greyed.</summary>
        ALPHA = 2,
    }

    [Stored] public ChangeType m_ChangeType;

    /// <summary>Greys the object while the toggle is off.</summary>
    [Stored] public bool OffGrey;
    [Stored] public Vector3 m_OnPos;
    [Stored] public Vector3 m_OffPos;

    /// <summary>In seconds.</summary>
    [Stored] public float m_Duration = 0.1f;

    public void OnToggleChange(Toggle? toggle)
    {
        if (!toggle.IsAlive())
            return;
        if (m_ChangeType == ChangeType.POSITION)
            TweenPosition.Begin(SceneObject, m_Duration, toggle.IsOn ? m_OnPos : m_OffPos);
        else if (m_ChangeType == ChangeType.ACTIVE)
            SceneObject.SetActive(toggle.IsOn);
        if (OffGrey)
            AssemblyBridge.Instance.ComponentEmployer?.SetGrey(SceneObject, !toggle.IsOn);
    }
}
