/*
 * Plays the making, deleting and entering of roles in the real window, with clicks at fixed
 * positions. What the window shows is judged by sheets and the colours of single pixels, and what
 * came of it is asked of the server. Screen.Repeat does an action again until its condition holds,
 * so a click that comes too early does no harm to the run. The positions belong to one layout, and
 * moving a button means changing its numbers here.
 */
using System.Numerics;
using System.Text;
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;

namespace Kiln.Play.Tests.Login;

/// <summary>The Wheel House of the whole program under a real mouse and real keys.</summary>
public sealed class RolesOnScreenTests : OnScreenTest
{
    /// <summary>
    /// The numbers read as left, top, right and bottom. Settings and question are centred on (640,
    /// 360): 320 + 960 = 1280 and 36 + 684 = 720.
    /// </summary>
    private static readonly Sheet _side = new(856, 48, 1240, 672);
    private static readonly Sheet _settings = new(320, 36, 960, 684), _question = new(380, 266, 900, 454);

    /// <summary>Only the list of roles has its red button this high up.</summary>
    private bool ShowsRoles => Sees(_side) && Screen.ColorAt(920, 550) is { R: > 150, B: < 100 };

    /// <summary>Only the second step of making a role has the zoom buttons.</summary>
    private bool ShowsLooks => Sees(_side) && Screen.ColorAt(42, 612) is { R: > 230, B: > 200 };

    /// <summary>
    /// Letters are darker than the field, so one pixel with red of 110 or less is enough to count
    /// as a name.
    /// </summary>
    private bool NameIsEmpty => Screen.Patch(980, 520, 130, 24).All(pixel => pixel.R > 110);

    /// <summary>
    /// Read on the server's own loop, so that the store is not looked at while the loop changes it;
    /// the result blocks until then.
    /// </summary>
    private string[] Names => Server.Get<GameLoop>().Ask(() =>
    {
        var store = Server.Get<AccountStore>();
        return store.RolesOf(store.FindAccount("Maro")).Select(role => Encoding.UTF8.GetString(role.Brief.name!)).ToArray();
    }).Result;

    [Fact]
    public void Two_roles_are_made_the_first_is_deleted_and_the_second_enters_again()
    {
        // This runs a stepped game of its own in this process, and it is over before the real one
        // starts.
        var settings = FindSettingsButton();
        // Registered before the game starts, so that the guides are finished from the first entry
        // on.
        Server.Get<Players>().Entered += player => Server.Get<GameMaster>().FinishGuides(player);
        using var game = StartGame();
        ComeToLogin();
        Screen.Repeat(PressLogin, () => Sees(LineUp), "the line-up does not come");
        MakeRole("Tilda");

        ChangeRole(settings);
        Screen.Repeat(() => Screen.Click(1048, 276), () => !ShowsRoles, "the empty slot does not lead to the line-up");
        MakeRole("Flint");
        Assert.Equal(["Tilda", "Flint"], Names);

        ChangeRole(settings);
        // The chosen slot has less blue than the other. Comparing the two avoids relying on an
        // exact colour.
        Screen.Repeat(() => Screen.Click(1048, 180), () => Screen.ColorAt(1120, 180).B < Screen.ColorAt(1120, 276).B, "the first role is not chosen");
        Screen.Repeat(() => Screen.Click(1048, 628), () => Sees(_question), "nobody asks before deleting");
        // The server's list decides, since the question may close before the role is gone.
        Screen.Repeat(() => Screen.Click(764, 398), () => Names.Length == 1, "no role is deleted");
        Screen.Repeat(() => Screen.Click(1048, 564), () => Holds(role => role.IsPresent), "the other role does not enter");
        Assert.Equal(["Flint"], Names);
    }

    /// <summary>Finds the place to click in a stepped game, so that the display may change.</summary>
    private static Vector2 FindSettingsButton()
    {
        using var game = WorldGame.Enter();
        game.Step(1);
        var point = game.ScreenPointOf(WorldGame.Shown<Label>().First(label => label.Text == "Settings").GetComponentInParent<Button>()!.SceneObject);
        // The game counts heights from the bottom and the mouse from the top: with a height of
        // 720, a point at 680 becomes 40.
        return point with { Y = Application.Screen.Height - point.Y };
    }

    private void MakeRole(string name)
    {
        Screen.Repeat(() => Screen.Click(930, 592), () => Sees(_side), "no vocation is chosen");
        // The button of the second step lies at the same place. Clicking therefore stops as soon
        // as the side sheet goes, or another click could make a role with the offered name.
        Screen.Repeat(() => Screen.Click(1046, 611), () => !Sees(_side) || ShowsLooks, "the first step does not end");
        // Clearing waits for the offered name, which would otherwise arrive in a field already
        // emptied.
        Screen.WaitFor(() => ShowsLooks && !NameIsEmpty, "no name is offered");
        Screen.Repeat(ClearName, () => NameIsEmpty, "the offered name stays");
        Screen.Type(name);
        Screen.WaitFor(() => !NameIsEmpty, "the name is not typed");
        Screen.Repeat(() => Screen.Click(1046, 611), () => Names.Contains(name), name + " is not made");
        Screen.WaitFor(() => Holds(role => role.IsPresent), name + " does not enter");
    }

    private void ClearName()
    {
        Screen.Click(1100, 520);
        // Selects the whole text, so that one key removes a name of any length.
        Screen.Press("ctrl+a");
        Screen.Press("BackSpace");
    }

    private void ChangeRole(Vector2 settings)
    {
        Screen.Repeat(() => Screen.Click(settings.X, settings.Y), () => Sees(_settings), "the settings do not open");
        Screen.Repeat(() => Screen.Click(688, 72), () => ShowsRoles, "the roles do not come");
    }
}
