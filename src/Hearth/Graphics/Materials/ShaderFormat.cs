namespace Hearth;

/// <summary>Shader members of bundles: the name of one of the engine's own shaders, of which the asset is a twin.</summary>
public sealed class ShaderFormat : AssetFormat<Shader, string>
{
    public override AssetKind Kind => AssetKind.Shader;

    protected override string Decode(ReadOnlyMemory<byte> bytes) => System.Text.Encoding.UTF8.GetString(bytes.Span).Trim();

    protected override Shader Create(string decoded, IAssetReferences references) =>
        Shader.Find(decoded)?.Twin() ?? throw new InvalidDataException($"there is no shader \"{decoded}\"");
}
