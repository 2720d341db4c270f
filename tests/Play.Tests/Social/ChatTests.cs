/*
 * Plays the chat window as a user does, with clicks and keys, against the sample server. The tests
 * cover sending and translating a line, who owns the keyboard while the chat is open, and clicks
 * during a lost link. Lines are found by their number, ChatLine1 being the first, so what was said
 * earlier decides which names a test may use. OpenChat is shared with the announcement tests.
 */
using System.Text;
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using Kiln.Play.Tests.Guides;
using Kiln.Protocol;
using Kiln.Sample.Server;
using Net;
using zr;

namespace Kiln.Play.Tests.Social;

/// <summary>Written chat lines, with the sample server's stand-in for translation.</summary>
public sealed class ChatTests
{
    [Fact]
    public void A_line_is_answered_and_the_answer_translated()
    {
        using var game = WorldGame.Enter();
        LuaScriptMgr.Instance.DoString("for news = 1, 8 do require('Managers.Chat').Announce('News ' .. news) end", "test");
        OpenChat(game);
        using var eve = new Companion(game);
        var heard = new List<string>();
        SmallTalk.Join(eve.Client);
        eve.Client.On<S2CChatCommon>(line => heard.Add(Encoding.UTF8.GetString(line.info!.content!)));
        // This line is not passed on to others: the first thing that eve hears is the greeting
        // typed afterwards, and the numbering of the lines does not count it.
        NetClient.BaseClient.Send(new C2SChatCommon { info = new() { content = "#nothing"u8.ToArray() } });
        game.Click("Field");
        game.Type("Hello, <b>anybody</b>?");
        game.Press(KeyCode.Return);
        eve.StepUntil(() => game.Find("ChatLine10") is not null, "gets an answer");
        Assert.Equal("Hello, <b>anybody</b>?", heard[0]);
        // The field keeps the focus after Return, so the player can go on writing.
        Assert.True(game.Find("Field")!.GetComponent<InputField>()!.IsFocused);

        game.Click("ChatLine10/TranslateButton");
        eve.StepUntil(() => game.Read("ChatLine10/Translation") == "From Korean: A fine day. Have you had your tea?", "translates it");
        // The answer is the last line, and its translation adds to its height. The list has to
        // show the new text inside the viewport.
        Assert.True(Pupil.OnScreen(game.Find("Lines/Viewport")!).Contains(game.ScreenPointOf(game.Find("ChatLine10/Translation")!)));
        game.Shot("chat");

        // These signs have a meaning in web addresses or forms. They come back unchanged only if
        // they are escaped on the way out.
        const string signs = "a+b & c=d? #é 100%";
        object? echo = null;
        TranslateManager.Instance.GetTranslation(signs, LanguageType.THAI, result => echo = result[0]);
        game.StepUntil(() => echo is not null, "hears from the service");
        Assert.Equal(signs, echo);
        Assert.Throws<ArgumentOutOfRangeException>(() => TranslateManager.Instance.GetTranslation(signs, LanguageType.ENGLISH, null));

        // From here the service is out of reach, as its address gets a wrong ending. Both the
        // notice on screen and the error line are awaited, since either may come first.
        game.ExpectErrors("翻译错误");
        KilnSettings.Current.Chat.TranslateAddress += "gone/";
        game.Click("ChatLine9/TranslateButton");
        game.StepUntil(() => game.Sees("This could not be translated") && game.Errors.Count > 0, "gives up");
        // The key for the service must not leak into the log along with the failed request.
        Assert.DoesNotContain(game.Errors, error => error.Contains(KilnSettings.Current.Chat.TranslateKey));
    }

    [Fact]
    public void The_keyboard_belongs_to_the_open_chat_and_a_refused_line_comes_back()
    {
        using var game = WorldGame.Enter();
        OpenChat(game);
        // 201 characters are one test of a line that the server refuses. The place is noted to
        // show later that no key has moved the player.
        var (field, place, tooLong) = (game.Find("Field")!.GetComponent<InputField>()!, game.Player.Position, new string('w', 201));
        game.Type(tooLong);
        game.Press(KeyCode.Return);
        game.StepUntil(() => field.Text == tooLong, "gives the text back");

        field.Text = "";
        game.Press(KeyCode.Return);
        // After a click beside the field, holding W must neither write a letter nor move the
        // player, and typing must still reach the field: it holds just "Hello".
        game.Click("UIChatWindow/Lines");
        game.Press(KeyCode.W, 1);
        game.Type("Hello");
        Assert.Equal(("Hello", place), (field.Text, game.Player.Position));
        game.Press(KeyCode.Return);
        game.StepUntil(() => game.Find("ChatLine1") is not null, "has said it");
        // An error that arrives after the line was said must not bring its text back.
        game.Receive(new S2CSysError { err_code = ErrorCode.ERR_CHAT_SHUT_UP });
        Assert.Equal("", field.Text);

        game.Press(KeyCode.Escape);
        game.Step(0.5f);
        // With the chat closed, the same key moves the player again.
        game.Press(KeyCode.W, 1);
        Assert.NotEqual(place, game.Player.Position);
    }

    [Fact]
    public void A_click_on_a_line_that_a_lost_link_has_taken_away_is_no_error()
    {
        using var game = WorldGame.Enter();
        OpenChat(game);
        game.Type("Hello");
        game.Press(KeyCode.Return);
        game.StepUntil(() => game.Find("ChatLine1") is not null, "has said it");

        game.CutLink();
        // Kept to tell the figure after the return from the one before the cut.
        var figure = game.Player;
        game.StepUntil(Translated, "is back");

        // Used as the condition of the wait, so it clicks on every turn for as long as the button
        // is found, also while the link is down. IsInPlay alone would not do, as it may still hold
        // for the old figure.
        bool Translated()
        {
            if (game.FindFree("ChatLine1/TranslateButton") is { } button)
                game.Click(game.ScreenPointOf(button));
            return game.IsInPlay && game.Player != figure;
        }
    }

    internal static void OpenChat(WorldGame game)
    {
        game.Click("ChatButton");
        game.StepUntil(() => game.Find("TalkButton") is not null, "opens the chat");
        // Gives the window time to settle before a caller clicks or types in it.
        game.Step(0.5f);
    }
}
