/*
 * Shows a notice whose text is one link, clicks it and checks which address is handed to the
 * system. Application.Program.Start is replaced before the click, so the request is recorded and
 * no browser opens.
 */
using System.Diagnostics;
using Hearth;
using Kiln.Harness;
using zr.ui.wui;

namespace Kiln.Play.Tests.Login;

/// <summary>Links in an operator's notices.</summary>
public sealed class NoticeLinkTests
{
    [Fact]
    public void A_link_in_a_notice_opens_its_page_in_the_players_browser()
    {
        using var game = WorldGame.Start();
        var opened = new List<ProcessStartInfo>();
        Application.Program.Start = info =>
        {
            opened.Add(info);
            return null;
        };
        var notice = new LoginNoticeItemInfo();
        // Twenty repetitions make the link fill enough of the text for a click on it to hit.
        var words = string.Concat(Enumerable.Repeat("All about the new glazes. ", 20));
        notice.noticeContents.Add(new LoginNoticeContent { isMainTitle = true, title = "News", content = $"<a href=\"https://example.org/glazes\">{words}</a>" });
        var notices = new LoginNoticeData();
        notices.allNotice.Add(notice);
        UIManager.Instance.ShowWindow("UILoginNoticeWindow", notices);
        game.StepUntil(() => game.Find("TxtContent") is not null, "sees the notice");
        game.Step(0.5f);
        game.Click("TxtContent");
        // Single also fails if the click opens the page twice.
        Assert.Equal("https://example.org/glazes", Assert.Single(opened).FileName);
    }
}
