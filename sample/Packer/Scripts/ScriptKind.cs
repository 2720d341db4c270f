/*
 * Sorts the Lua modules into two archives by folder and packs each as one text member. FindUnits
 * decides which file goes where; Build then treats both units alike, compiling each Lua file to
 * find syntax errors before anything is added to the output.
 */
using Hearth;
using Kiln.Protocol;

namespace Packer.Scripts;

/// <summary>The two script archives: modules with the message schema, and data written as Lua.</summary>
public sealed class ScriptKind : ContentKind
{
    private const string Folder = "lua/";
    private const string DataFolder = "lua/LuaDB/";
    private const string ScriptArchive = "Assets/LuaPack/lua_scripts.bytes";
    private const string DataArchive = "Assets/LuaPack/lua_db.bytes";

    public override IEnumerable<PackUnit> FindUnits(ContentFolder content)
    {
        var modules = content.Files.Where(
            file => file.StartsWith(Folder, StringComparison.Ordinal) && file.EndsWith(".lua", StringComparison.Ordinal));
        var (data, scripts) = (new List<string>(), new List<string> { Path.Join(AppContext.BaseDirectory, ProtocolSchema.ScriptFileName) });
        foreach (var module in modules)
            (module.StartsWith(DataFolder, StringComparison.Ordinal) ? data : scripts).Add(content.FullPath(module));
        // The schema file is in the list from the start, so a total of 1 means that the content
        // has no modules.
        if (scripts.Count + data.Count == 1)
            yield break;

        yield return new PackUnit(ScriptArchive, scripts);
        yield return new PackUnit(DataArchive, data);
    }

    public override void Build(PackUnit unit, PackOutput output)
    {
        var files = new Dictionary<string, byte[]>();
        // Mistakes are gathered over all files, so that one run reports them together.
        var mistakes = new List<string>();
        using var lua = new LuaEnv();
        using var load = lua.Global.Get<LuaFunction>("load")!;
        foreach (var source in unit.Sources)
        {
            var name = Path.GetFileName(source);
            var bytes = File.ReadAllBytes(source);
            if (!files.TryAdd(name, bytes))
                mistakes.Add($"{source}: another script is called {name}, and the archive knows them by that name only");
            // Lua's load compiles a chunk without running it, and returns nil and a message when
            // that fails. The "@" makes Lua name the source as a file in the message.
            if (name.EndsWith(".lua", StringComparison.Ordinal) && load.Call(bytes, "@" + source) is [null, string mistake, ..])
                mistakes.Add(mistake);
        }

        if (mistakes.Count > 0)
            throw new PackMistake(string.Join(Environment.NewLine, mistakes));
        output.AddBundle(unit.Name, new BundleMember(Bundle.MainMember, AssetKind.Text, ResExtract.Pack(files)));
    }
}
