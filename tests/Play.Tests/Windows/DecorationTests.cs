/*
 * Opens the notice board, checks its shortcut, and then builds a money bar inside it to read the
 * bar's icons. The board must be open first, since its object serves as the bar's parent.
 */
using Hearth;
using zr.ui;
using zr.ui.wui;

namespace Kiln.Play.Tests.Windows;

/// <summary>What the sample's tables add to windows.</summary>
public sealed class DecorationTests : WindowGameTest
{
    [Fact]
    public void Windows_get_their_money_bars_and_shortcuts()
    {
        // The first window also loads the shared templates.
        UIManager.Instance.ShowWindow("UINoticeBoardWindow");
        StepUntil(() => UIManager.Instance.GetWindow("UINoticeBoardWindow") is not null, "the board does not open");
        var board = UIManager.Instance.GetWindow("UINoticeBoardWindow")!;
        Assert.Equal("Tasks", board.QuickJumpObj!.GetComponent<UIQuickJump>()!.GetQuickText());
        Assert.Null(board.MoneyBarObj);

        // The board lends its object, but the name passed is the bag's, so the bar gets the bag's
        // currencies although no bag is open.
        var bag = UIWidgetHelp.Instance.CreateAndCheckMoneyBar(board.mUIObject, "UIBagWindow", 1, "")!;
        Assert.Equal("Title", bag.Transform.Parent!.Name);
        var entries = UIHelper.FindChild(bag, "MoneyListPanel")!.Transform;
        // Entries appear some steps after the bar itself. The icons are compared in child order,
        // so coin must precede pearl.
        StepUntil(() => entries.ChildCount > 0, "the bar stays empty");
        var icons = Enumerable.Range(0, entries.ChildCount)
            .Select(i => UIHelper.FindChild(entries.GetChild(i), "IconImage")!.GetComponent<Image>()!.Sprite!.Name);
        Assert.Equal(["Common@Money@Coin", "Common@Money@Pearl"], icons);
    }
}
