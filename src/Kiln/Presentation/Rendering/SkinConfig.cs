using Hearth;

/// <summary>The variants of a window's backdrop scene: their colours, effects and objects.</summary>
[ScriptVisible]
public class SkinConfig : Behaviour
{
    /// <summary>One variant of the backdrop scene.</summary>
    public class Config
    {
        [Stored] public MeshObjectSkin[] meshObjects = [];
        [Stored] public ParticleObjectSkin[] particleObjects = [];

        /// <summary>Effects of the variant.</summary>
        [Stored] public SceneObjectSkin[] SceneObjects = [];

        [Stored] public SceneObject? nodeRoot;
    }

    [Stored] public Config[] configs = [];

    /// <summary>The index of the chosen variant.</summary>
    [Stored] public uint id = 9999;

    public int ColorPropertyToID { get; } = ShaderProperty.Id("_Color");

    /// <summary>The index after the last variant selects none; a higher one changes nothing.</summary>
    public void ChangeSkin(uint id)
    {
        if (id > configs.Length)
            return;
        this.id = id;
        SetSkinColor();
    }

    public void SetSkinColor()
    {
        for (var i = 0; i < configs.Length; i++)
        {
            if (i == id)
                Paint(configs[i]);
            configs[i].nodeRoot?.SetActive(i == id);
        }
    }

    /// <summary>Restarts the effects of the chosen variant and hides all others.</summary>
    public void SetChangeParticle()
    {
        for (var i = 0; i < configs.Length; i++)
        {
            foreach (var effect in configs[i].SceneObjects)
            {
                effect.obj?.SetActive(false);
                effect.obj?.SetActive(i == id);
            }
        }
    }

    private void Paint(Config variant)
    {
        foreach (var mesh in variant.meshObjects)
            mesh.component?.SharedMaterial?.SetColor(ColorPropertyToID, mesh.color);
        foreach (var particles in variant.particleObjects)
            particles.component?.StartColor = particles.color;
    }
}

/// <summary>A variant's colour for a mesh.</summary>
public class MeshObjectSkin
{
    [Stored] public Renderer? component;
    [Stored] public Color color;
}

/// <summary>A variant's colour for particles.</summary>
public class ParticleObjectSkin
{
    [Stored] public ParticleSystem? component;
    [Stored] public Color color;
}

/// <summary>An effect of a variant.</summary>
public class SceneObjectSkin
{
    [Stored] public SceneObject? obj;
}
