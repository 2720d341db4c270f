using System.Text.RegularExpressions;

namespace Sample.Tests.Tables;

/// <summary>Constants (ub_game), texts (const_text) and errors (error_code) have the keys by which code and scripts ask for them.</summary>
public sealed partial class KeyTests : TableTest
{
    /// <summary>Names that look like keys but are not, in files that also ask for keys. Add yours.</summary>
    private static readonly HashSet<string> _otherNames =
    [
        "AGREE_PRIVATE_POLIVY", "TEMPLATE_LOGIN_NOTICE_CONTENT", "TEMPLATE_LOGIN_NOTICE_ITEM",
        "ENABLE_NPC_MODEL_CULL", "KOREA_FIRST_CREATE_CHARACTER",
    ];

    private readonly SampleTables _tables = new(Repository.Folder);

    [Fact]
    public void Every_key_in_the_code_has_a_row()
    {
        var constants = _tables.Cells("ub_game", "name").ToHashSet();
        var texts = _tables.Cells("const_text", "id").ToHashSet();
        var missing = new SortedSet<string>();
        foreach (var (file, code) in Sources())
        {
            foreach (Match call in Question().Matches(code))
            {
                var known = call.Groups["table"].Value.Contains("Text") ? texts : constants;
                Check(call.Groups["key"].Value, known.Contains, file);
            }
            foreach (Match name in KeyLike().Matches(code))
                Check(name.Groups["key"].Value, key => constants.Contains(key) || texts.Contains(key) || IsOtherName(key), file);
            foreach (Match start in Beginning().Matches(code))
                Check(start.Groups["key"].Value + "...", key =>
                    constants.Concat(texts).Any(known => known.StartsWith(key[..^3], StringComparison.Ordinal)), file);
        }
        Assert.True(missing.Count == 0, "No row in ub_game or const_text (or a name for the list in KeyTests):\n" + string.Join('\n', missing));

        void Check(string key, Predicate<string> isKnown, string file)
        {
            if (!isKnown(key))
                missing.Add($"{key} in {file}");
        }
    }

    [Fact]
    public void Error_texts_have_the_names_of_the_protocol()
    {
        foreach (var (id, name) in _tables.Pairs("error_code", "id", "name"))
            Assert.Equal($"{name} = {typeof(zr.ErrorCode).GetField(name)?.GetRawConstantValue()}", $"{name} = {id}");
    }

    /// <summary>Scripts name client events as texts.</summary>
    private static bool IsOtherName(string key) => _otherNames.Contains(key) || Enum.TryParse<zr.ClientEvent>(key, out _);

    private static IEnumerable<(string File, string Code)> Sources()
    {
        var repository = Repository.Folder;
        foreach (var folder in new[] { "src/Kiln", "src/Kiln.Desktop", "sample/Content/lua", "sample/Content/Assets" })
        {
            foreach (var file in Directory.EnumerateFiles(Path.Join(repository, folder), "*", SearchOption.AllDirectories))
            {
                var name = Path.GetRelativePath(repository, file);
                var isCode = Path.GetExtension(file) is ".cs" or ".lua" or ".json" && !name.Contains("/obj/") && !name.Contains("/bin/");
                if (isCode && File.ReadAllText(file) is var code && AsksForKeys().IsMatch(code))
                    yield return (name, code);
            }
        }
    }

    [GeneratedRegex(@"ConstText|GameConstHelper|System\.Texts")]
    private static partial Regex AsksForKeys();

    /// <summary>Matches GetConstText("WEEK") and GameConstHelper.GetInt("FPS_MIN_LIMIT"), where a key may look like anything.</summary>
    [GeneratedRegex("""\b(?<table>GetConstText|Texts\.Get|Texts\.Notify|DBConstText\.GetText|GameConstHelper\.Get\w+)\("(?<key>\w+)"\s*[,)]""")]
    private static partial Regex Question();

    /// <summary>Matches "GAME_LINE_MIN", even if the key is looked up elsewhere.</summary>
    [GeneratedRegex("\"(?<key>[A-Z][A-Z0-9]*(_[A-Z0-9]+)+)\"")]
    private static partial Regex KeyLike();

    /// <summary>Matches $"PET_QUALITY_DESC_{quality}" and "GOODS_COLOR_" .. name, whose end is only known at run time.</summary>
    [GeneratedRegex("\"(?<key>[A-Z][A-Z0-9]*(_[A-Z0-9]+)*_)(\"|\\{)")]
    private static partial Regex Beginning();
}
