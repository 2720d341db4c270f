/*
 * Parses the embedded list Shaders.json into Shader objects and hands them out by name. The first
 * use of Find or All runs ReadAll, which builds each shader from its passes and properties; later
 * uses share that dictionary. ReadText fetches the list and can fetch other embedded texts too.
 */
using System.Text.Json;

namespace Hearth;

/// <summary>The built-in shaders, read once from their list.</summary>
internal static class ShaderLibrary
{
    /// <summary>
    /// Threads that arrive together wait for one run of ReadAll. An exception is kept as well, so a
    /// list that cannot be read fails again on each access.
    /// </summary>
    private static readonly Lazy<Dictionary<string, Shader>> _shaders = new(ReadAll);

    public static Shader? Find(string name) => _shaders.Value.GetValueOrDefault(name);

    public static IEnumerable<Shader> All => _shaders.Value.Values;

    /// <summary>Reads a built-in text file from the folder Shaders.</summary>
    public static string ReadText(string fileName)
    {
        using var stream = typeof(ShaderLibrary).Assembly.GetManifestResourceStream("Shaders/" + fileName)
            ?? throw new FileNotFoundException($"no built-in shader file {fileName}");
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }

    private static Dictionary<string, Shader> ReadAll()
    {
        var options = new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };
        // The elements belong to this document, so the queries over them have to finish before it
        // is disposed; ToArray and ToDictionary see to that.
        using var document = JsonDocument.Parse(ReadText("Shaders.json"), options);
        return document.RootElement.EnumerateObject()
            .Select(entry => ReadShader(entry.Name, entry.Value))
            .ToDictionary(shader => shader.Name);
    }

    private static Shader ReadShader(string name, JsonElement text)
    {
        var parameters = text.TryGetProperty("properties", out var properties)
            ? properties.EnumerateObject().Select(ReadParameter).ToArray()
            : [];
        var passes = text.GetProperty("passes").EnumerateArray().Select(ReadPass).ToArray();
        return new Shader(name, text.GetProperty("queue").GetInt32(), passes, parameters);
    }

    /// <summary>
    /// Features are split at spaces: "LIT CLAY" gives LIT and CLAY, which ShaderPass compares as
    /// whole words in exact case.
    /// </summary>
    private static ShaderPass ReadPass(JsonElement text) => new(
        text.GetProperty("source").GetString()!,
        text.TryGetProperty("features", out var features) ? features.GetString()!.Split(' ') : [],
        ReadEnum(text, "blend", BlendMode.None),
        ReadEnum(text, "cull", CullMode.Back),
        ReadFlag(text, "depthTest"),
        ReadFlag(text, "depthWrite"));

    /// <summary>
    /// The JSON type of the default decides the kind: 0.5 is a Float, a string a Texture, null a
    /// Matrix and [1, 0, 0, 1] a Vector. True or false ends in the last case and throws, being no
    /// array.
    /// </summary>
    private static ShaderParameter ReadParameter(JsonProperty entry) => entry.Value.ValueKind switch
    {
        JsonValueKind.Number => new(entry.Name, ShaderParameterKind.Float, [entry.Value.GetSingle()]),
        JsonValueKind.String => new(entry.Name, ShaderParameterKind.Texture, [], entry.Value.GetString()!),
        JsonValueKind.Null => new(entry.Name, ShaderParameterKind.Matrix, []),
        _ => new(entry.Name, ShaderParameterKind.Vector, entry.Value.EnumerateArray().Select(n => n.GetSingle()).ToArray()),
    };

    private static T ReadEnum<T>(JsonElement text, string key, T otherwise) where T : struct, Enum =>
        text.TryGetProperty(key, out var value) ? Enum.Parse<T>(value.GetString()!, ignoreCase: true) : otherwise;

    /// <summary>
    /// An absent key means true, so an entry has to write false to turn a flag off.
    /// </summary>
    private static bool ReadFlag(JsonElement text, string key) => !text.TryGetProperty(key, out var value) || value.GetBoolean();
}
