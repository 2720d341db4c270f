/*
 * Parses a file into a JSON object, and reports unreadable content as a PackMistake that starts
 * with the file's name.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Packer.Templates;

/// <summary>Reads hand-written JSON, which may have comments and trailing commas.</summary>
internal static class JsonSource
{
    /// <summary>
    /// Nested objects use up two levels each, the object and its list of children, so the default
    /// limit of 64 would be reached soon.
    /// </summary>
    private static readonly JsonDocumentOptions _options = new()
    {
        AllowTrailingCommas = true,
        CommentHandling = JsonCommentHandling.Skip,
        MaxDepth = 256,
    };

    public static JsonObject Read(string path)
    {
        try
        {
            return JsonNode.Parse(File.ReadAllBytes(path), documentOptions: _options)!.AsObject();
        }
        catch (Exception failure) when (failure is JsonException or InvalidOperationException or ArgumentException)
        {
            throw new PackMistake($"{Path.GetFileName(path)}: {failure.Message}");
        }
    }
}
