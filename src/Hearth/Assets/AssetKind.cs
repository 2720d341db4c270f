namespace Hearth;

/// <summary>Kinds of bundle members; the numbers are written into bundles.</summary>
public enum AssetKind : byte
{
    Any = 0,
    Text = 1,
    Template = 2,
    Scene = 3,
    Material = 4,
    Shader = 5,
    Texture = 6,
    Sprite = 7,
    Mesh = 8,
    Animator = 9,
    Clip = 10,
    Sound = 11,
    Font = 12,
    Data = 13,
    RenderTexture = 15,
}
