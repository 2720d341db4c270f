using Hearth;

/// <summary>Shows an editor the box around its renderer.</summary>
public class DrawRenderBound : Behaviour
{
    [Stored] public Renderer? m_Render;

    /// <summary>An editor calls it with its way to draw a solid box; the game never does.</summary>
    public void OnDrawGizmos(Action<Bounds> drawCube)
    {
        if (!m_Render.IsAlive())
            m_Render = GetComponent<Renderer>();
        if (m_Render is { Bounds: var bounds })
            drawCube(bounds with { Size = bounds.Size * Transform.LocalScale.X });
    }

    protected override void OnEnabled() => m_Render = GetComponent<Renderer>();
}
