using System.Text.RegularExpressions;
using Packer.Tables;

namespace Packer.Scripts;

/// <summary>What the scripts name, as a table, so that checks can compare it with the other tables.</summary>
internal static partial class ScriptTable
{
    public const string Name = "script";

    private static readonly string[] _columns = ["Text", "Window", "Sprite", "Asset"];

    public static Table Read(ContentFolder content) => new(
        Name,
        [.. _columns.Select(column => new Column(column, ColumnType.Text, IsKey: false, IsIndexed: false))],
        [.. from file in content.FilesIn("lua")
            from line in File.ReadLines(file).Index()
            from Match match in Named().Matches(line.Item)
            select new TableRow($"{content.PlaceOf(file)}:{line.Index + 1}", [.. _columns.Select(column => match.Groups[column].Value)])]);

    /// <summary>Texts that go on after the quotation mark are only the beginning of a name.</summary>
    [GeneratedRegex("""
        (Texts\.(Get|Notify)\(|Widgets\.Const\(\w+,\ "\w+",\ )"(?<Text>\w+)"\s*[,)]
        |Show(Sys)?Window\("(?<Window>\w+)"\s*[,)]
        |"(?<Sprite>\w+(@\w+)+)"(?!\s*\.\.)
        |"(?<Asset>Assets/[^"%]+\.\w+)"(?!\s*\.\.)
        """, RegexOptions.IgnorePatternWhitespace | RegexOptions.ExplicitCapture)]
    private static partial Regex Named();
}
