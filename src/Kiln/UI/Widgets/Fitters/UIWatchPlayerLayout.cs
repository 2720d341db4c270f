using Hearth;

/// <summary>Keeps a rectangle as tall as its upper and lower parts together.</summary>
[ScriptVisible]
public class UIWatchPlayerLayout : Behaviour
{
    [Stored] public RectTransform? m_TopRect;
    [Stored] public RectTransform? m_ButtomRect;

    protected override void OnLateUpdate()
    {
        if (m_TopRect.IsAlive() && m_ButtomRect.IsAlive() && Transform.Rect is { } rect)
            rect.SizeDelta = rect.SizeDelta with { Y = m_TopRect.Rect.Height + m_ButtomRect.Rect.Height };
    }
}
