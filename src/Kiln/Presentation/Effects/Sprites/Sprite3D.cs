using System.Numerics;
using Hearth;

/// <summary>A picture in the world, with its own material.</summary>
[ScriptVisible]
public class Sprite3D : Behaviour
{
    private const string DefaultShader = "Unlit/Transparent";

    [Stored] public float width = 1;
    [Stored] public float height = 1;
    [Stored] public float mScale = 0.5f;
    [Stored] public bool UseDefaultMaterial = true;

    private Material? _material;
    private MeshRenderer? _renderer;

    /// <summary>When set, the width stays and the height follows from the picture's proportions.</summary>
    public Texture? MainTexture
    {
        get => _material?.MainTexture;
        set
        {
            SetTexute(value);
            Rescale();
        }
    }

    public float Scale
    {
        get => mScale;
        set
        {
            if (value <= 0 || value == mScale)
                return;
            mScale = value;
            Rescale();
        }
    }

    public bool RenderEnable
    {
        set => (_renderer ??= GetComponent<MeshRenderer>())?.Enabled = value;
    }

    /// <summary>Shows another picture at the same size; null hides the sprite.</summary>
    public void SetTexute(Texture? texture)
    {
        if (_material is null)
            return;
        _material.MainTexture = texture;
        RenderEnable = texture is not null;
    }

    protected override void OnCreated()
    {
        _renderer = SpriteQuad.AddTo(SceneObject, width, height);
        if (_renderer.SharedMaterial is null || UseDefaultMaterial)
        {
            if (Shader.Find(DefaultShader) is { } shader)
                _renderer.SharedMaterial = new Material(shader);
            else
                GameDebug.LogError(DefaultShader + " shader cannot find.");
        }

        _material = _renderer.Material;
    }

    protected override void OnEnabled() => SceneObject.SetActive(true);

    protected override void OnDisabled()
    {
        // Also called when an ancestor is deactivated, which must not hide the sprite for good.
        if (!Enabled)
            SceneObject.SetActive(false);
    }

    private void Rescale()
    {
        if (MainTexture is { } texture)
            Transform.LocalScale = new Vector3(mScale, mScale * texture.Height / texture.Width, 1);
    }
}
