using Hearth;

/// <summary>Textures by number.</summary>
[ScriptVisible]
public class TextureArray : Behaviour
{
    [Stored] public List<Texture?> Textures = [];

    /// <summary>Null if the index is outside the list.</summary>
    public Texture? LoadTexture(int index) => index >= 0 && index < Textures.Count ? Textures[index] : null;

    protected override void OnDestroyed() => Textures.Clear();
}
