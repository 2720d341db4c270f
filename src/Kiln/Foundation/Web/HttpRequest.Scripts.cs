using System.Globalization;
using Hearth;
using Kiln;

public partial class HttpRequest
{
    /// <summary>Posts a form whose fields and files are given as a script's tables.</summary>
    /// <param name="url">Where to post.</param>
    /// <param name="values">Text fields.</param>
    /// <param name="files">Paths by field name, of files in the game's own folder.</param>
    /// <param name="cb">Called with the result.</param>
    public void POST(string url, LuaTable values, LuaTable files, POSTCB? cb)
    {
        var data = values.ToPairs().ToDictionary(field => TextOf(field.Key), field => TextOf(field.Value));
        var stream = new Dictionary<string, (string FileName, byte[] Content)>();
        foreach (var (name, value) in files.ToPairs())
        {
            var path = TextOf(value);
            if (SafePath.OwnFile(path) is { } file)
                stream[TextOf(name)] = (Path.GetFileName(file), File.ReadAllBytes(file));
            else
                GameDebug.LogError("Unexpect path:" + path);
        }

        POST(url, data, stream, cb, null);
    }

    private static string TextOf(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
