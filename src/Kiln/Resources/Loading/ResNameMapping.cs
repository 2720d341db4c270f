using Hearth;
using Kiln;
using Newtonsoft.Json.Linq;
using Utils;

namespace zr;

/// <summary>Maps names of resource files to their stored names; in this build both are the same.</summary>
[ScriptVisible]
public sealed class ResNameMapping : Singleton<ResNameMapping>
{
    /// <summary>Filled and read only by scripts.</summary>
    private readonly Dictionary<string, string> _names = [];

    /// <summary>Adds the names of a JSON file in the game's own folder.</summary>
    public void Init(string filePath)
    {
        if (SafePath.OwnFile(filePath) is not { } file)
        {
            Log.Error("ResNameMapping init fail,file is not exist: " + filePath);
            return;
        }
        try
        {
            var text = Utf8Parse.BinToUtf8(File.ReadAllBytes(file));
            if (text.Length == 0)
                GameDebug.LogError("ResNameMapping init error: hashtable is null");
            else if (JToken.Parse(text) is JObject names)
                Take(names);
        }
        catch (Exception e)
        {
            GameDebug.LogError("ResNameMapping init error: " + e.Message);
        }
    }

    public string GetMappingName(string fileName) => fileName;

    public string GetMappingPath(string fileFullPath, string fileFolder, string fileName) => fileFullPath;

    public List<string> GetBinFiles() => FilesWith(".bin");

    public List<string> GetPatchFiles() => FilesWith(".patch");

    public string GetExVersionName(bool flag) => "ExVersion.json";

    /// <summary>File name of the table archive.</summary>
    public string GetTableFileName(bool flag) => "x_cf.uass";

    private void Take(JObject names)
    {
        foreach (var (name, stored) in names)
            _names[name] = stored!.ToString();
    }

    private List<string> FilesWith(string ending) => _names
        .Where(entry => Path.GetExtension(entry.Key).Equals(ending, StringComparison.OrdinalIgnoreCase))
        .Select(entry => entry.Value.Length > 0 ? entry.Value : entry.Key)
        .ToList();
}
