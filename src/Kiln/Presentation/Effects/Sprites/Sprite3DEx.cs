/*
 * Draws an icon on a quad whose material comes from SpriteMaterialManager, keyed by icon path,
 * while the part of the atlas to show is set on the renderer. OnCreated must have run before
 * SetTexture or UVOffset can take effect.
 */
using System.Numerics;
using Hearth;
using zr;

/// <summary>An icon in the world; all icons of one atlas share a material.</summary>
[ScriptVisible]
public class Sprite3DEx : Behaviour
{
    private static readonly int _mainTexPlace = ShaderProperty.Id("_MainTex_ST");

    /// <summary>Template for the materials of the atlases.</summary>
    [Stored] public Material? ShareMaterial;

    private MeshRenderer? _renderer;

    public bool RenderEnable
    {
        set => (_renderer ??= GetComponent<MeshRenderer>())?.Enabled = value;
    }

    /// <summary>The icon's place in its atlas, from 0 to 1.</summary>
    public Rect UVOffset
    {
        set
        {
            // Set per renderer, because a change to the shared material would move every icon of
            // the atlas. Size comes first: a quarter-size icon at (0.5, 0.25) gives (0.25, 0.25,
            // 0.5, 0.25).
            if (_renderer is null)
                GameDebug.LogError("UVOffset mMeshRender is null");
            else
                _renderer.Properties.SetVector(_mainTexPlace, new Vector4(value.Width, value.Height, value.X, value.Y));
        }
    }

    public void SetTexture(Texture? texture, string iconPath)
    {
        RenderEnable = texture is not null;
        if (texture is null || _renderer is null || MaterialOf(iconPath, texture.Name) is not { } material)
            return;
        material.MainTexture = texture;
        _renderer.SharedMaterial = material;
    }

    public void BeforeRecycle()
    {
        // Undoes the hiding that a null texture causes, so the next user starts with a visible
        // renderer.
        RenderEnable = true;
        _renderer?.SharedMaterial = null;
    }

    protected override void OnCreated() => _renderer = SpriteQuad.AddTo(SceneObject, 1, 1);

    private Material? MaterialOf(string iconPath, string name)
    {
        var materials = SpriteMaterialManager.Instance;
        if (materials.GetMaterial(iconPath) is null && ShareMaterial is not null)
            materials.SetMaterial(iconPath, new Material(ShareMaterial) { Name = name });
        return materials.GetMaterial(iconPath);
    }
}
