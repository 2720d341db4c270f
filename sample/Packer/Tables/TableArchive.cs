/*
 * Turns the tables into a server database and a client archive. FindUnits keeps the content folder
 * and the levels for Build, so it must run first. Build reads the tables, writes the server's
 * database, drops the server's own tables, and then collects the client's databases, loose files
 * and levels as members of one bundle. That bundle is packed with a password, and a directory of
 * the client's tables is written beside it.
 */
using Hearth;
using Kiln.Protocol;
using Packer.Levels;

namespace Packer.Tables;

/// <summary>Packs all tables for the client and the server.</summary>
/// <remarks>The client's archive also holds every file of the folder "archive", by name without ending, and the levels.</remarks>
public sealed class TableArchive : ContentKind
{
    /// <summary>Name of the archive that the client looks for.</summary>
    private const string ArchiveName = "x_cf";

    /// <summary>Prefix of the tables that the client does not get.</summary>
    private const string ServerOnly = "rule_";

    private const string FileFolder = "archive";
    private const string DatabaseFile = "databases.json";

    private ContentFolder? _content;
    private List<LevelSource> _levels = [];

    public override IEnumerable<PackUnit> FindUnits(ContentFolder content)
    {
        var sources = content.FilesIn(TableSources.Folder).Concat(content.FilesIn(FileFolder)).ToList();
        _content = content;
        _levels = LevelSource.FindAll(content);
        // The settings file must stay first, because Build loads it from Sources[0].
        if (sources.Count > 0)
            yield return new PackUnit(TableSources.Folder, [content.Settings, .. sources, .. _levels.SelectMany(level => level.Sources)]);
    }

    public override void Build(PackUnit unit, PackOutput output)
    {
        var settings = KilnSettings.Load(unit.Sources[0]).Tables;
        var databases = new DatabaseList(_content!.FullPath($"{TableSources.Folder}/{DatabaseFile}"));
        var tables = new TableSources(_content).ReadAll();

        // This has to come before the removal below, which changes the same list; the server needs
        // the tables that the client does not get.
        output.AddFile("server/tables.db", DatabaseWriter.Write(tables, key: ""));
        tables.RemoveAll(table => table.Name.StartsWith(ServerOnly, StringComparison.Ordinal));

        var members = new List<BundleMember>();
        foreach (var name in databases.Names)
        {
            // The filter is lazy and runs when DatabaseWriter goes through it, within the same
            // turn of the loop.
            var own = tables.Where(table => databases.DatabaseOf(table.Name) == name);
            var key = databases.HasPassword(name) ? settings.GetDatabaseKey() : "";
            members.Add(new BundleMember(name, AssetKind.Text, DatabaseWriter.Write(own, key)));
        }
        foreach (var file in _content.FilesIn(FileFolder))
            members.Add(new BundleMember(Path.GetFileNameWithoutExtension(file), AssetKind.Text, File.ReadAllBytes(file)));
        members.AddRange(_levels.Select(level => new BundleMember(level.Name, AssetKind.Text, level.ToBinary())));
        // Databases, loose files and levels share one set of names. If none repeats,
        // FirstOrDefault gives a default pair whose key is null, and the pattern does not match.
        if (members.CountBy(member => member.Name).FirstOrDefault(count => count.Value > 1).Key is { } twice)
            throw new PackMistake($"two files are called {twice}, and the archive knows them by that name only");

        output.AddFile($"{PackOutput.ProgramFolder}/Packaged/{ArchiveName}.uass", Encrypt(BundleFormat.Write("", members), settings.ArchivePassword));
        // The list has lost the server's tables by now, so the directory names just those that the
        // client receives.
        output.AddFile($"{PackOutput.ProgramFolder}/Resources/sqlite_table.txt", databases.WriteDirectory(tables));
    }

    /// <summary>
    /// ZipFile takes a path and returns the path of its result, so the bundle goes through the
    /// disk.
    /// </summary>
    private static byte[] Encrypt(byte[] bundle, string password)
    {
        // A fresh folder for each call keeps the fixed file name from clashing with another run.
        var folder = Directory.CreateTempSubdirectory("kiln-packer-").FullName;
        try
        {
            var file = Path.Join(folder, ArchiveName + ".bundle");
            File.WriteAllBytes(file, bundle);
            return File.ReadAllBytes(Utils.ZipClass.GetInstance().ZipFile(file, password));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
