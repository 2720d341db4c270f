using Hearth;

/// <summary>Shows an editor the box around its renderer.</summary>
public class DrawRenderBound : Behaviour
{
    [Stored] public Renderer? m_Render;

    /// <summary>Called only by an editor, which passes its method for drawing a solid box.</summary>
    public void OnDrawGizmos(Action<Bounds> drawCube)
    {
        if (!m_Render.IsAlive())
            m_Render = GetComponent<Renderer>();
        if (m_Render is { Bounds: var bounds })
            drawCube(bounds with { Size = bounds.Size * Transform.LocalScale.X });
    }

    protected override void OnEnabled() => m_Render = GetComponent<Renderer>();
}
