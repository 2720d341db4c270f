namespace Hearth;

/// <summary>Reads shaders from bundles. Each is the name of a built-in shader, which is copied.</summary>
public sealed class ShaderFormat : AssetFormat<Shader, string>
{
    public override AssetKind Kind => AssetKind.Shader;

    protected override string Decode(ReadOnlyMemory<byte> bytes) => System.Text.Encoding.UTF8.GetString(bytes.Span).Trim();

    protected override Shader Create(string decoded, IAssetReferences references) =>
        Shader.Find(decoded)?.Twin() ?? throw new InvalidDataException($"there is no shader \"{decoded}\"");
}
