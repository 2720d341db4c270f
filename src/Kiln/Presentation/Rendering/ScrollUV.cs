using System.Numerics;
using Hearth;

/// <summary>Scrolls the main texture of the renderer's own material.</summary>
public class ScrollUV : Behaviour
{
    // Speeds in widths and heights of the texture per second.
    [Stored] public float m_ScrollSpeedX = 0.5f;
    [Stored] public float m_ScrollSpeedY = 0.5f;

    private Material? _material;

    protected override void OnStart() => _material = GetComponent<Renderer>()?.Material;

    protected override void OnUpdate() =>
        _material?.SetTextureOffset("_MainTex", new Vector2(m_ScrollSpeedX, m_ScrollSpeedY) * Application.Clock.Time);
}
