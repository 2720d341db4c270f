using System.Numerics;
using Hearth;

/// <summary>Lets the main picture of the renderer's own material slide.</summary>
public class ScrollUV : Behaviour
{
    // Widths and heights of the picture in each second.
    [Stored] public float m_ScrollSpeedX = 0.5f;
    [Stored] public float m_ScrollSpeedY = 0.5f;

    private Material? _material;

    protected override void OnStart() => _material = GetComponent<Renderer>()?.Material;

    protected override void OnUpdate() =>
        _material?.SetTextureOffset("_MainTex", new Vector2(m_ScrollSpeedX, m_ScrollSpeedY) * Application.Clock.Time);
}
