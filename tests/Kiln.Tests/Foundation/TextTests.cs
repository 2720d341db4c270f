/*
 * Checks text conversions: Chinese to syllables, HTML to rich text, escapes, prices, colours, byte
 * encodings, and JSON to Lua or to objects. Most tests are a single call with its expected text.
 * Two things reach further: the price test changes a static region and must put it back, and the
 * JSON tests use shared serializer settings whose rules on types and members they verify.
 */
using System.Text;
using JsonEx;
using zr;

namespace Kiln.Tests.Foundation;

/// <summary>Conversions of texts for players, reports and scripts.</summary>
public sealed class TextTests : GameTest
{
    /// <summary>
    /// Each syllable starts with a capital and follows the last without a gap; letters, digits and
    /// É pass through unchanged.
    /// </summary>
    [Theory]
    [InlineData("你好", "NiHao")]
    [InlineData("中国", "ZhongGuo")]
    [InlineData("擦", "Ca")]
    [InlineData("啊座", "AZuo")]
    [InlineData("a1 É", "a1 É")]
    [InlineData("鎏", "Zuo")]
    public void Chinese_characters_become_syllables(string text, string expected) => Assert.Equal(expected, EcanConvertToCh.convertCh(text));

    /// <summary>
    /// A closing paragraph and a line break each give a newline, and a non-breaking space becomes
    /// the wide space U+3000.
    /// </summary>
    [Fact]
    public void Login_notices_become_rich_text() => Assert.Equal(
        "a\u3000b\n<color=#ff0000><b>red</b></color>\n",
        UtilHtml.HtmlToText("""<p>a&nbsp;b</p><span style="color:#ff0000;"><strong>red</strong></span><br />"""));

    [Theory]
    [InlineData("中é", @"\u4E2Dé", "中é")]
    [InlineData(@"C:\users\new", @"C:\users\new", "C:users\new")]
    [InlineData(@"\", @"\", @"\")]
    public void Reports_carry_escaped_texts(string text, string escaped, string decoded)
    {
        var report = UTF8String.ValueOf(text);
        Assert.Equal((escaped, decoded), (report.getContent(), report.ToString()));
    }

    [Theory]
    [InlineData(RegionType.KOREA, "1234567", "1,234,567")]
    [InlineData(RegionType.KOREA, "123", "123")]
    [InlineData(RegionType.KOREA, "1234.5", "123,4.5")]
    [InlineData(RegionType.CHINA, "1234567", "1234567")]
    public void Prices_are_grouped_in_Korea(RegionType region, string price, string expected)
    {
        try
        {
            Const.Region = region;
            Assert.Equal(expected, CommonTool.ParsePrice(price));
        }
        finally
        {
            // The region is static and would leak into other tests, so it is set back even if the
            // assertion fails.
            Const.Region = RegionType.CHINA;
        }
    }

    [Fact]
    public void Colours_links_and_placeholders_are_converted()
    {
        // Alpha comes last in the eight digits: 80 is 128 of 255. Both # and 0x are accepted as
        // prefixes, while the way back writes neither prefix nor the alpha of an opaque colour.
        Assert.Equal(new Hearth.Color(1, 0, 0, 128 / 255f), CommonTool.HexToColor("#FF000080"));
        Assert.Equal("00FF00", CommonTool.ColorToHex(CommonTool.HexToColor("0x00ff00")));
        // The "(3)" belongs to the link, so it appears neither in the result nor in the text
        // behind it. Without a link, the whole text is handed back as the part after.
        Assert.Equal("shop", CommonTool.CommonMatch("go 【click=shop】(3) now", out var found, out var before, out var after));
        Assert.Equal((true, "go ", " now"), (found, before, after));
        Assert.Equal("", CommonTool.CommonMatch("plain", out _, out _, out after));
        Assert.Equal("plain", after);
        Assert.Equal("xAyBz", CommonTool.FinalFix(["A", "B"], ["#1", "#2"], "x#1y#2z"));
        // Marks are replaced in list order, each searched for behind the one before. Once #1 is
        // found, the #2 to its left is out of reach and stays.
        Assert.Equal("x#2yAz", CommonTool.FinalFix(["A", "B"], ["#1", "#2"], "x#2y#1z"));
    }

    /// <summary>
    /// ASCII letters count 0.7 and Chinese characters 1. In the last row a and 中 take 1.7, which
    /// leaves 2 for é and the emoji together, although the emoji fills two UTF-16 units.
    /// </summary>
    [Theory]
    [InlineData("ab", 1.4f)]
    [InlineData("中国", 2)]
    [InlineData("a中é😀", 3.7f)]
    public void Names_are_measured_by_their_characters(string name, float length) =>
        Assert.Equal(length, CommonTool.GetWordLenByRule(name), 0.001f);

    [Fact]
    public void Bytes_become_texts()
    {
        Assert.Equal("a", CommonTool.BytesToUtf8([0xEF, 0xBB, 0xBF, (byte)'a']));
        Assert.Equal("", CommonTool.BytesToUtf8([]));
        // The text ends at the first zero byte, so the c is lost.
        Assert.Equal("ab", TextEncode.Convert.Utf82Unicode("ab\0c"u8.ToArray()));
        Assert.Equal([0xD6, 0xD0], TextEncode.Convert.Unicode2GBK("中"));
        Assert.Equal("中", TextEncode.Convert.GBK2Unicode([0xD6, 0xD0]));
    }

    [Fact]
    public void Json_becomes_a_Lua_chunk()
    {
        // Covers one case per rule: "$type" is dropped, keys that are no Lua names go in brackets,
        // the colon inside "x: y" must not split the line, null and [] share one empty table, and
        // vectors lose their keys or become a named constant.
        const string json = """
            {
              "$type": "Some.Type, Some",
              "a": 1,
              "3": 5,
              "two words": "x: y",
              "list": [],
              "pos": {
                "x": 1.5,
                "y": -2.0
              },
              "origin": {
                "x": 0.0,
                "y": 0.0,
                "z": 0.0
              },
              "rows": [
                [
                  7
                ]
              ],
              "none": null
            }
            """;
        const string expected = """
            {
              a = 1,
              [ 3 ] = 5,
              [ "two words" ] = "x: y",
              list = empty,
              pos = { 1.5, -2.0 },
              origin = zero,
              rows = {
                {
                  7
                },
              },
              none = empty,
            }
            """;
        var chunk = JSon2Lua.Json2LuaModified(json).ReplaceLineEndings("\n");
        // Skips the 7 characters of "return" and its newline to compare the table alone. Line
        // endings are unified first, or the search would fail where they are "\r\n".
        Assert.Equal(expected.ReplaceLineEndings("\n"), chunk[(chunk.IndexOf("return\n", StringComparison.Ordinal) + 7)..]);
        Assert.StartsWith("local empty = {}\nlocal one = { 1.0, 1.0, 1.0 }\n", chunk);
        Assert.EndsWith("}", JSon2Lua.Json2LuaModified("[\n  1\n]"));
    }

    [Fact]
    public void Data_may_name_only_our_own_classes()
    {
        object value = new Dictionary<string, object> { ["range"] = new Couple { ParameterA = 3 }, ["list"] = new List<int> { 1 } };
        var settings = JsonHelper.IndentedAndAllNameHandling;
        var json = Newtonsoft.Json.JsonConvert.SerializeObject(value, settings);
        var read = Newtonsoft.Json.JsonConvert.DeserializeObject<Dictionary<string, object>>(json, settings)!;
        // The exact type survives only because its name is written into the JSON. The list beside
        // it must load as well, so the check on names lets this collection through.
        Assert.Equal(3u, Assert.IsType<Couple>(read["range"]).ParameterA);

        var foreign = """{"$type":"System.IO.FileInfo, System.Private.CoreLib","fileName":"x"}""";
        // The class exists and could be loaded, so the exception comes from the rule on names, not
        // from a failed lookup.
        Assert.ThrowsAny<Newtonsoft.Json.JsonException>(() => Newtonsoft.Json.JsonConvert.DeserializeObject<object>(foreign, settings));
    }

    [Fact]
    public void Run_time_data_lacks_what_only_editors_need()
    {
        var json = Newtonsoft.Json.JsonConvert.SerializeObject(new Marked(), JSONEditorHelper.RuntimeSettings);
        // White space is removed so that the layout does not matter. ReadOnly is missing too, as a
        // property without a setter is not written.
        Assert.Equal("""{"Kept":1}""", new StringBuilder(json).Replace("\n", "").Replace("\r", "").Replace(" ", "").ToString());
        Assert.Contains("EditorOnly", Newtonsoft.Json.JsonConvert.SerializeObject(new Marked(), JSONEditorHelper.EditorSettings));
    }

    private sealed class Marked
    {
        public int Kept { get; set; } = 1;

        [EditorOnlySerializeField] public int EditorOnly { get; set; } = 2;

        public int ReadOnly => 3;
    }
}
