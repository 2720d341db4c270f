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

    private const string TableFolder = "tables";
    private const string FileFolder = "archive";
    private const string DatabaseFile = "databases.json";

    private string _content = "";
    private List<LevelSource> _levels = [];

    public override IEnumerable<PackUnit> FindUnits(ContentFolder content)
    {
        var sources = content.Files
            .Where(file => file.StartsWith(TableFolder + "/", StringComparison.Ordinal)
                || file.StartsWith(FileFolder + "/", StringComparison.Ordinal))
            .Select(content.FullPath)
            .ToList();
        _content = content.Path;
        _levels = LevelSource.FindAll(content);
        if (sources.Count > 0)
            yield return new PackUnit(TableFolder, [FindSettings(_content), .. sources, .. _levels.SelectMany(level => level.Sources)]);
    }

    public override void Build(PackUnit unit, PackOutput output)
    {
        var settingsFile = unit.Sources[0];
        var settings = KilnSettings.Load(settingsFile).Tables;
        var databases = new DatabaseList(Path.Join(_content, TableFolder, DatabaseFile));
        var tableFiles = FilesIn(unit, TableFolder).Where(file => file.EndsWith(".csv", StringComparison.Ordinal));
        var tables = new TableSources(Path.GetDirectoryName(settingsFile)!, tableFiles).ReadAll();

        output.AddFile("server/tables.db", DatabaseWriter.Write(tables, key: ""));
        tables.RemoveAll(table => table.Name.StartsWith(ServerOnly, StringComparison.Ordinal));

        var members = new List<BundleMember>();
        foreach (var name in databases.Names)
        {
            var own = tables.Where(table => databases.DatabaseOf(table.Name) == name);
            var key = databases.HasPassword(name) ? settings.GetDatabaseKey() : "";
            members.Add(new BundleMember(name, AssetKind.Text, DatabaseWriter.Write(own, key)));
        }
        foreach (var file in FilesIn(unit, FileFolder))
            members.Add(new BundleMember(Path.GetFileNameWithoutExtension(file), AssetKind.Text, File.ReadAllBytes(file)));
        members.AddRange(_levels.Select(level => new BundleMember(level.Name, AssetKind.Text, level.ToBinary())));
        if (members.CountBy(member => member.Name).FirstOrDefault(count => count.Value > 1).Key is { } twice)
            throw new PackMistake($"two files are called {twice}, and the archive knows them by that name only");

        output.AddFile($"{PackOutput.ProgramFolder}/Packaged/{ArchiveName}.uass", Encrypt(BundleFormat.Write("", members), settings.ArchivePassword));
        output.AddFile($"{PackOutput.ProgramFolder}/Resources/sqlite_table.txt", databases.WriteDirectory(tables));
    }

    private IEnumerable<string> FilesIn(PackUnit unit, string folder)
    {
        var start = Path.Join(_content, folder) + "/";
        return unit.Sources.Where(file => file.StartsWith(start, StringComparison.Ordinal));
    }

    private static byte[] Encrypt(byte[] bundle, string password)
    {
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

    /// <summary>Finds the settings, which lie in a folder above the content.</summary>
    private static string FindSettings(string folder)
    {
        for (var at = folder; at != null; at = Path.GetDirectoryName(at))
        {
            if (Path.Join(at, KilnSettings.FileName) is var file && File.Exists(file))
                return file;
        }
        throw new PackMistake($"there is no {KilnSettings.FileName} above {folder}");
    }
}
