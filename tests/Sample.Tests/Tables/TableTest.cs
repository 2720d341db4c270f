using System.Collections;
using Kiln.Protocol;
using Packer;
using Sample.Tests.Packer;
using zr;

namespace Sample.Tests.Tables;

/// <summary>Base of tests that pack tables and read them as a client does.</summary>
public abstract class TableTest : PackTest
{
    private const string Settings = """
        { "Tables": { "ArchivePassword": "0123456789abcdef", "DatabasePassword": "secret000001" }, "Wire": { "ScrambleKey": "12345678" } }
        """;

    protected TableTest()
    {
        Write(KilnSettings.FileName, Settings);
        KilnSettings.Current = KilnSettings.Load(Path.Join(Output, "content", KilnSettings.FileName));
    }

    public override void Dispose()
    {
        Kiln.Singletons.ResetAll();
        base.Dispose();
    }

    /// <summary>Copies the sample world's tables and scripts, but not its art.</summary>
    protected void CopySample()
    {
        var content = new ContentFolder(Path.Join(Repository.Folder, "sample", "Content"));
        foreach (var file in content.Files.Where(file => file.Split('/')[0] is "tables" or "archive" or "lua"))
            Write(file, File.ReadAllText(content.FullPath(file)));
    }

    /// <summary>Loads these readers from the packed archive. If none are named, loads all readers, as the game does at its start.</summary>
    protected static void Load(params DBManager.DBBase[] readers)
    {
        DBTableManager.Instance.Init();
        foreach (var reader in readers)
            DBManager.Instance.RegisterDB(reader);
        Run(readers.Length > 0 ? DBManager.Instance.LoadAllDBAsset() : DBManager.Instance.Load());
    }

    private static void Run(IEnumerator routine)
    {
        while (routine.MoveNext())
        {
            if (routine.Current is IEnumerator inner)
                Run(inner);
        }
    }
}
