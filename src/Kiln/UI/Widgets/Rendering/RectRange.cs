using System.Numerics;
using Hearth;

/// <summary>Gives its rectangle the size of the distance between two marks.</summary>
[ScriptVisible]
public class RectRange : Behaviour
{
    [Stored] public RectTransform? m_RectMin;
    [Stored] public RectTransform? m_RectMax;

    protected override void OnLateUpdate()
    {
        if (!m_RectMin.IsAlive() || !m_RectMax.IsAlive() || Transform.Rect is not { } own)
            return;
        var way = m_RectMax.Transform.LocalPosition - m_RectMin.Transform.LocalPosition;
        own.SetSize(new Vector2(way.X, way.Y));
    }
}
