using System.Reflection;
using System.Reflection.Metadata;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using Hearth;
using Workshop;

namespace Packer;

/// <summary>Gives each unit a text that changes with its sources and the packer's, but not when the checkout moves or other code changes.</summary>
internal sealed partial class UnitStamps(string contentFolder)
{
    /// <summary>The packer, and what it uses of the engine and the client to make content.</summary>
    private readonly string _packer =
        StampCode(typeof(UnitStamps).Assembly) + StampCode(typeof(Bundle).Assembly, Makers()) + StampCode(typeof(HashHelper).Assembly, Makers());

    private readonly Dictionary<string, string> _sources = new() { [PackUnit.Workshop] = StampCode(typeof(Library).Assembly) };

    public string Of(PackUnit unit)
    {
        var text = new StringBuilder($"{_packer}|{unit.Extra}");
        foreach (var source in unit.Sources)
            text.Append('|').Append(Describe(source));
        return Digest(Encoding.UTF8.GetBytes(text.ToString()));
    }

    private string Describe(string source)
    {
        if (!_sources.TryGetValue(source, out var text))
            _sources[source] = text = $"{NameOf(source)}:{(File.Exists(source) ? Digest(File.ReadAllBytes(source)) : "none")}";
        return text;
    }

    /// <summary>A source's path in the content folder. For the few sources elsewhere, only the file name counts.</summary>
    private string NameOf(string source) => source.StartsWith(contentFolder + Path.DirectorySeparatorChar, StringComparison.Ordinal)
        ? source[(contentFolder.Length + 1)..].Replace('\\', '/')
        : Path.GetFileName(source);

    /// <summary>Digest of an assembly's sources, taken from its debug symbols: its own identity would change with its folder.</summary>
    /// <param name="which">Matches the paths of the sources that count; null for all, embedded files included.</param>
    private static string StampCode(Assembly code, Regex? which = null)
    {
        using var symbols = MetadataReaderProvider.FromPortablePdbStream(File.OpenRead(Path.ChangeExtension(code.Location, ".pdb")));
        var reader = symbols.GetMetadataReader();
        var digests = reader.Documents.Select(reader.GetDocument)
            .Where(file => which?.IsMatch(reader.GetString(file.Name)) != false)
            .Select(file => Convert.ToHexString(reader.GetBlobBytes(file.Hash)));
        if (which is null)
            digests = digests.Concat(
                code.GetManifestResourceNames().Select(name => Convert.ToHexString(MD5.HashData(code.GetManifestResourceStream(name)!))));
        return Digest(Encoding.UTF8.GetBytes(string.Join('|', digests.Order(StringComparer.Ordinal))));
    }

    private static string Digest(byte[] bytes) => Convert.ToHexString(MD5.HashData(bytes));

    /// <summary>Matches the sources of formats and archives, and those that bake navigation meshes.</summary>
    [GeneratedRegex(
        @"(Format|StoredWriter|ResExtract\.Pack|ZipClass|NavMesh\.File)\.cs$"
        + @"|[/\\](Navigation[/\\]Baking|Levels[/\\]Files|Levels[/\\]Nrbf)[/\\]")]
    private static partial Regex Makers();
}
