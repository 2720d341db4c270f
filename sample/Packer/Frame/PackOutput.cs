using Hearth;
using zr;

namespace Packer;

/// <summary>One packed asset: where its bundle lies, what it holds and what it refers to.</summary>
public sealed record PackedBundle(
    string AssetPath, string File, long Size, string Md5, string Crc, string[] Members, string[] References);

/// <summary>Collects the files and bundles that one unit is built into.</summary>
public sealed class PackOutput
{
    public const string BundleFolder = "bundles";

    /// <summary>Folder for what ships with the program, which looks for it beside itself.</summary>
    public const string ProgramFolder = "Hearth";

    private readonly List<(string File, byte[] Bytes)> _files = [];
    private readonly List<PackedBundle> _bundles = [];

    private readonly List<string> _warnings = [];

    internal IReadOnlyList<(string File, byte[] Bytes)> Files => _files;

    internal IReadOnlyList<PackedBundle> Bundles => _bundles;

    internal IReadOnlyList<string> Warnings => _warnings;

    /// <summary>Reports something that the client will skip. The warning returns in every run until it is fixed.</summary>
    public void Warn(string warning) => _warnings.Add(warning);

    /// <summary>Adds any file, by its path in the output folder.</summary>
    public void AddFile(string file, byte[] bytes) => _files.Add((file, bytes));

    /// <summary>Adds the bundle of one asset; the asset itself is the member "1".</summary>
    /// <param name="path">"Assets/Res/..." for the game's packs, "Resources/..." for what ships with the program.</param>
    public void AddBundle(string path, params IReadOnlyList<BundleMember> members)
    {
        if (path.StartsWith(ContentFolder.Resources + "/", StringComparison.Ordinal))
        {
            AddFile($"{ProgramFolder}/{WithoutEnding(path)}.pak", BundleFormat.Write(ReferenceTo(path), members));
            return;
        }
        var file = $"{BundleFolder}/{NameOf(path)}.pak";
        var bytes = BundleFormat.Write(path, members);
        AddFile(file, bytes);
        var references = members.SelectMany(member => member.References).Distinct().Order(StringComparer.Ordinal);
        _bundles.Add(new PackedBundle(
            path, file, bytes.Length, CommonTool.GetMD5(bytes), HashHelper.ComputeCRC32(bytes),
            [.. members.Select(member => member.Name).Distinct()], [.. references]));
    }

    /// <summary>The reference by which others use what is packed from this path.</summary>
    public static string ReferenceTo(string path) => path.StartsWith(ContentFolder.Resources + "/", StringComparison.Ordinal)
        ? AssetLibrary.BuiltIn + WithoutEnding(path)[(ContentFolder.Resources.Length + 1)..]
        : path;

    /// <summary>File name of an asset's bundle. The client forms the same name when it repairs a file.</summary>
    private static string NameOf(string assetPath) => CommonTool.GetMD5(assetPath);

    private static string WithoutEnding(string path) => path[..^Path.GetExtension(path).Length];
}
