/*
 * Every deed but the key press finds its target among what is on screen now, so nothing is clicked
 * that a player could not reach. Open presses one of the free system buttons; Use picks one
 * control from Controls and drags, clicks or types. Rummage, UseBag and Say chain such steps with
 * pauses of game time between them. Null means that nothing could be done, any text that something
 * was.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using zr;
using zr.ui.wui;

namespace Kiln.Chance.Deeds;

/// <summary>Opens windows, and uses whatever is in them.</summary>
internal sealed class Browsing(Hands hands) : ITopic
{
    /// <summary>
    /// Compared with UIMainBtnId, to find the button that opens the bag.
    /// </summary>
    private const uint Bag = 37;

    private static readonly string[] _words = ["Hello", "12", "99999", "Is anybody there?", "<b>", "안녕", "", "Eve"];

    /// <summary>Buttons that leave the world, which is a topic of its own.</summary>
    private static readonly string[] _waysOut = ["LogOutButton", "ChangeRoleButton", "LanguageChoice", "UIAutoConnectWindow"];

    private WorldGame Game => hands.Game;

    /// <summary>
    /// The weights add up to 62, so "control" has 22 shares of 62.
    /// </summary>
    public Deed[] Deeds =>
    [
        new("system", 7, chance => Open(chance, _ => true)),
        new("control", 22, chance => Use(chance, window => window != GlobalConfig.MainPanel)),
        new("display", 5, chance => Use(chance, window => window == GlobalConfig.MainPanel)),
        new("rummage", 8, Rummage),
        new("bag", 5, UseBag),
        new("chat", 3, Say),
        new("escape", 8, _ => Escape()),
        new("cross", 4, _ => hands.Click("CloseButton")),
    ];

    /// <summary>What a click would reach in these windows, except for what leaves the world.</summary>
    public List<(SceneObject Control, string Window)> Controls(Func<string, bool> isWanted) =>
        hands.Controls(isWanted).FindAll(each => !_waysOut.Contains(each.Control.Name) && !_waysOut.Contains(each.Window));

    private string? Open(Random chance, Func<UISysConfigBtn, bool> isWanted) =>
        hands.Click(chance.PickAny(WorldGame.Shown<UISysConfigBtn>().Where(isWanted).Select(button => button.SceneObject).Where(Game.IsFree)));

    /// <summary>Opens any window, and does several things there.</summary>
    private string? Rummage(Random chance)
    {
        if (Open(chance, _ => true) is not { } opened)
            return null;
        var used = new List<string> { opened };
        // One to seven uses; a use that finds nothing leaves "-" and the loop goes on, since the
        // next pause may bring up a control.
        for (var times = chance.Next(1, 8); times > 0; times--)
        {
            Game.Step(chance.Pick(0, 0.1f, 0.4f, 1));
            // Keeps the last part of the name: "UIBagWindow/Grid/Item" becomes "Item".
            used.Add(Use(chance, window => window != GlobalConfig.MainPanel)?.Split('/')[^1] ?? "-");
        }
        return string.Join(' ', used);
    }

    private string? UseBag(Random chance)
    {
        if (Open(chance, button => button.UIMainBtnId == Bag) is null)
            return null;
        Game.Step(chance.NextSingle());
        var thing = Use(chance, window => window == "UIBagWindow");
        Game.Step(chance.NextSingle());
        // Either part may be empty, yet the deed counts as done because the bag button was
        // clicked.
        return $"{thing}, {Use(chance, window => window is "UIGoodsTipsWindow" or "UIEquipmentTipsWindow")}";
    }

    /// <summary>Says something to everybody around.</summary>
    private string? Say(Random chance)
    {
        if (hands.Click("ChatButton") is null)
            return null;
        Game.Step(0.3f + chance.NextSingle());
        // Not null here, because the chat button has been clicked already.
        if (hands.Click("UIChatWindow/Field") is null)
            return "nothing";
        var words = chance.Pick(_words);
        Game.Type(words);
        Game.Press(KeyCode.Return);
        return $"\"{words}\"";
    }

    private string Escape()
    {
        Game.Press(KeyCode.Escape);
        return "";
    }

    /// <summary>Clicks on any control of these windows, drags it if it can be dragged, and types if it can be typed into.</summary>
    private string? Use(Random chance, Func<string, bool> isWanted)
    {
        var controls = Controls(isWanted);
        if (controls.Count == 0)
            return null;
        var (control, window) = chance.Pick(controls);
        // Point and name are taken before the input, which may close the window and take the
        // control with it.
        var (point, name) = (Game.ScreenPointOf(control), $"{window}/{control.Transform.Parent?.Name}/{control.Name}");
        // Asked first, so that a slider inside a scroll view is still dragged sideways as a
        // slider.
        if (control.GetComponent<Slider>() is not null)
        {
            Game.Drag(point, point + new Vector2(chance.Next(-150, 150), 0));
        }
        else if (control.GetComponentInParent<ScrollView>() is not null && chance.OneIn(4))
        {
            Game.Drag(point, point + new Vector2(chance.Next(-100, 100), chance.Next(-200, 200)));
        }
        else
        {
            // Read before the click for the same reason as the name.
            var isField = control.GetComponent<InputField>() is not null;
            hands.Click(control, chance.Pick(0, 0, 0, 0.8f));
            if (isField)
                Game.Type(chance.Pick(_words));
        }
        return name;
    }
}
