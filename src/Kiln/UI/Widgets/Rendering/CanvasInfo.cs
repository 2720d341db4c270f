using Hearth;

namespace zr.ui.wui;

/// <summary>The sprites and materials in a window's template, by name.</summary>
/// <remarks>If names are equal, the first one is used: the template's own come before those of its atlases.</remarks>
[ScriptVisible]
public class CanvasInfo : Behaviour
{
    [Stored] public List<WUIAtlas?> m_SpriteAtlas = [];
    [Stored] public List<Sprite?> BackupSpriteList = [];
    [Stored] public List<Material?> BackupMaterialList = [];

    /// <summary>Used by scripts, like <see cref="UIAnimator"/>.</summary>
    [Stored] public uint inGoupId;
    [Stored] public Animator? UIAnimator;

    private readonly Dictionary<string, Sprite> _sprites = [];
    private readonly Dictionary<string, Material> _materials = [];

    public Sprite? LoadSprite(string name)
    {
        if (_sprites.Count == 0)
            InitSpriteDic();
        return _sprites.GetValueOrDefault(name);
    }

    public Material? LoadMaterial(string name) => _materials.GetValueOrDefault(name);

    /// <summary>Reads the lists again after they have changed.</summary>
    public void InitSpriteDic()
    {
        _sprites.Clear();
        SpriteArray.AddNames(_sprites, BackupSpriteList);
        foreach (var atlas in m_SpriteAtlas)
            if (atlas.IsAlive())
                SpriteArray.AddNames(_sprites, atlas.m_AtlasLocalizedSprites);
        SpriteArray.AddNames(_materials, BackupMaterialList);
    }

    protected override void OnCreated() => InitSpriteDic();
}
