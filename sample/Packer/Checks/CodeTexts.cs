/*
 * Collects the texts that code contains, from an assembly's metadata without running it, or from a
 * script's source by a regular expression.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;

namespace Packer.Checks;

/// <summary>Finds the names by which code asks for something.</summary>
internal static partial class CodeTexts
{
    /// <summary>The texts and the names of the classes in an assembly.</summary>
    public static IEnumerable<string> In(Assembly code)
    {
        using var file = new PEReader(File.OpenRead(code.Location));
        var reader = file.GetMetadataReader();
        // The default handle asks for the start of the heap of string literals, and a nil handle
        // marks its end.
        for (var text = reader.GetNextHandle(default(UserStringHandle)); !text.IsNil; text = reader.GetNextHandle(text))
            yield return reader.GetUserString(text);
        foreach (var type in reader.TypeDefinitions)
            yield return reader.GetString(reader.GetTypeDefinition(type).Name);
    }

    public static IEnumerable<string> In(string script) => Quoted().Matches(script).Select(text => text.Groups["text"].Value);

    /// <summary>
    /// The closing mark must equal the opening one, so "it's" in double quotes yields it's whole.
    /// </summary>
    [GeneratedRegex("""(?<mark>["'])(?<text>.*?)\k<mark>""")]
    private static partial Regex Quoted();
}
