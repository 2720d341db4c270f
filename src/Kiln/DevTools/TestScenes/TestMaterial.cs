using Hearth;

/// <summary>Copies an object, changes its material and destroys both in every frame, to see whether anything leaks.</summary>
public class TestMaterial : Behaviour
{
    [Stored] public SceneObject? m_Target;
    [Stored] public Material? m_Material;
    public Renderer? m_Render;
    public Material? m_OriMaterial;
    public SceneObject? m_InstObject;

    /// <summary>Gives the renderer a material of its own.</summary>
    public void TestUnit1()
    {
        if (!m_Render.IsAlive())
            return;
        m_OriMaterial = m_Render.SharedMaterial;
        m_Render.Material = m_Material;
    }

    public void TestRecover1()
    {
        if (!m_Render.IsAlive())
            return;
        Destroy(m_Render.Material);
        m_Render.SharedMaterial = m_OriMaterial;
    }

    protected override void OnStart() => m_Render = m_Target?.GetComponentInChildren<Renderer>();

    protected override void OnUpdate()
    {
        if (!m_Target.IsAlive())
            return;
        m_InstObject = Clone(m_Target);
        m_Render = m_InstObject.GetComponentInChildren<Renderer>();
        TestUnit1();
    }

    protected override void OnLateUpdate()
    {
        if (!m_InstObject.IsAlive())
            return;
        TestRecover1();
        Destroy(m_InstObject);
    }
}
