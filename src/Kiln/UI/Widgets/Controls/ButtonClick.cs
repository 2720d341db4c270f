using Hearth;

/// <summary>Shows or hides an object when a button is clicked; the template binds both.</summary>
[ScriptVisible]
public class ButtonClick : Behaviour
{
    [ScriptVisible]
    public enum ChangeType
    {
        ACTIVE = 0,
    }

    [Stored] public ChangeType m_ChangeType;
    [Stored] public bool m_Active;

    public void OnClick(SceneObject? target)
    {
        if (m_ChangeType == ChangeType.ACTIVE)
            SceneObjectHelper.SetActive(target, m_Active);
    }
}
