/*
 * Checks the texts shown to the player: constant texts by key, labels bound to a key,
 * translations, announcements with placeholders, lists written inside texts, and dialog lines.
 * Table readers are loaded through TableWorld where a lookup needs them, while the list helpers
 * work on the string alone. Lookups that fail give a fallback, such as an empty text or the
 * untranslated one, and the log is checked where it matters how often a failure is reported.
 */
using Hearth;
using zr;

namespace Kiln.Tests.Config;

/// <summary>Texts for the player: by key, translated, filled.</summary>
public class TextTableTests
{
    [Fact]
    public void Constant_texts_are_read_on_demand_and_missing_ones_are_logged_once()
    {
        // In a raw string \n is a backslash and a letter, which the lookup turns into a real line
        // feed.
        using var world = new TableWorld("""
            const_text(id TEXT, text TEXT)
            HELLO|Hello\nworld
            """);
        world.Load<DBConstText>("const_text");
        Assert.Equal("Hello\nworld", zr.TextHelper.GetConstText("HELLO"));
        // The same missing key is asked for twice, yet one error is expected below.
        Assert.Equal(("", ""), (zr.TextHelper.GetConstText("' OR 1=1"), zr.TextHelper.GetConstText("' OR 1=1")));
        Assert.Equal(["Error!!! Can not find const text by key:' OR 1=1"], world.TakeErrors());
    }

    [Fact]
    public void Labels_show_texts_by_key_and_look_them_up_again_when_enabled()
    {
        using var world = new TableWorld("""
            const_text(id TEXT, text TEXT)
            LOGIN|Log in
            """);
        AssemblyBridge.Instance.ComponentEmployer = new ZComponent();
        var owner = new SceneObject("Button");
        var label = owner.AddComponent<Label>();
        var text = owner.AddComponent<ConstText>();
        text.textKey = "LOGIN";
        Assert.Equal("", label.Text);

        world.Load<DBConstText>("const_text");
        // Setting the key again does not repeat the failed lookup, even though the table is loaded
        // by now. Switching the component off and on does.
        text.textKey = "LOGIN";
        Assert.Equal("", label.Text);
        text.Enabled = false;
        text.Enabled = true;
        Assert.Equal("Log in", label.Text);
    }

    /// <summary>
    /// White space around the text is kept and put back around the translation, and a line feed
    /// matches a space in the table. A text without a row, or with an empty translation, comes back
    /// as it was.
    /// </summary>
    [Theory]
    [InlineData("你好", "Hello")]
    [InlineData("  你好 ", "  Hello ")]
    [InlineData("第一行\n第二行", "Two lines")]
    [InlineData("没有", "没有")]
    [InlineData("未译", "未译")]
    public void Texts_are_translated_whatever_their_white_space(string text, string translation)
    {
        using var world = new TableWorld("""
            data_translate(text TEXT, english TEXT)
            你好|Hello
            第一行 第二行|Two lines
            未译|
            """);
        // Has to follow the world's constructor, which sets SIMPLE_CHINESE. That language returns
        // the text itself.
        Const.Language = LanguageType.ASIAN_ENGLISH;
        Assert.Equal(translation, zr.TextHelper.GetTranslateText(text));
        Const.Language = LanguageType.SIMPLE_CHINESE;
        Assert.Equal(text, zr.TextHelper.GetTranslateText(text));
    }

    /// <summary>
    /// Values are used up in order, one per numbered placeholder, so a second {1} with nothing left
    /// becomes empty. "{}" uses up "Ann" and shows nothing, while "{name}" stays and takes no
    /// value. Without any values the template is returned unchanged.
    /// </summary>
    [Theory]
    [InlineData("Hello {1}", "Hello {1}")]
    [InlineData("Hello {1}", "Hello Ann", "Ann")]
    [InlineData("{1} and {1}", "Ann and ", "Ann")]
    [InlineData("{}{name}{1}", "{name}Ben", "Ann", "Ben")]
    [InlineData("{4}{1}", "Ben", "77", "Ben")]
    [InlineData("{33}", "", "0")]
    [InlineData("{33}", "A packet of 50", "50")]
    [InlineData("at {28}", "at the Potter's", "9")]
    [InlineData("at {28}", "at 8", "8")]
    [InlineData("{38}/{40}", "/7", "5", "7")]
    public void Announcements_have_each_placeholder_filled_in(string template, string text, params string[] values)
    {
        // {33} fills its number into the constant text but shows nothing for 0. {28} shows the
        // name found for 9, and the number itself for 8, which has no row.
        using var world = new TableWorld("""
            const_text(id TEXT, text TEXT)
            RAIN_RED_PACKET_BIG|A packet of {0}

            data_mall_type(id INT, name TEXT)
            9|the Potter's
            """);
        world.Load<DBConstText>("const_text");
        world.Load<DBMallType>("data_mall_type");
        Assert.Equal(text, DBNotice.FillTemplateByContentList(template, values));
    }

    /// <summary>
    /// A tuple needs at least three characters, otherwise it is null. Square brackets are removed,
    /// the inside is split at commas and empty items are dropped; without them the text stays one
    /// item. Braces give one group per pair, with items trimmed, and an empty pair still counts as
    /// a group.
    /// </summary>
    [Theory]
    [InlineData("", null, "")]
    [InlineData("ab", null, "")]
    [InlineData("abc", "abc", "")]
    [InlineData("[]", null, "")]
    [InlineData("[1,,2]", "1|2", "")]
    [InlineData("{a, b},{c}", "{a, b},{c}", "<a|b><c>")]
    [InlineData("{}", null, "<>")]
    [InlineData("{{", null, "<>")]
    [InlineData("{a,b", "{a,b", "<a>")]
    public void Lists_in_texts_are_split(string text, string? tuple, string groups)
    {
        var items = zr.TextHelper.GetTupleFromString(text);
        Assert.Equal(tuple, items == null ? null : string.Join("|", items));
        Assert.Equal(groups, string.Concat(zr.TextHelper.ParseBraceContent(text, false).Select(group => $"<{string.Join("|", group)}>")));
    }

    [Fact]
    public void Lines_without_a_speaker_belong_to_the_player()
    {
        using var world = new TableWorld("""
            dialog(id INT, type TEXT, dialogs TEXT, auto_tun_time INT)
            5|IST_Bubble|[11,12]|3
            6|2||0

            dialog_content(id INT, object TEXT, words TEXT)
            11||Who is there?
            """);
        var dialogs = world.Load<DBDialog>("dialog");
        var lines = world.Load<DBDialogContent>("dialog_content");
        Assert.Equal([11u, 12u], dialogs.GetDialog(5)!.mDialogs);
        // Dialog 6 has an empty type and gets the same one as IST_Bubble.
        Assert.Equal(dialogs.GetDialog(6)!.mType, dialogs.GetDialog(5)!.mType);
        Assert.Equal(DBDialogContent.EDialogObjectType.DOT_Player, lines.GetDialogContentInfo(11)!.mObjectType);
        // The second fetch must not log the empty object again, as a single error is expected.
        lines.GetDialogContentInfo(11);
        Assert.Single(world.TakeErrors(), "Dialog content 11 has a empty object param");
    }
}
