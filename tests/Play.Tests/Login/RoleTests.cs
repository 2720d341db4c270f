/*
 * Makes, chooses and deletes roles through the windows of a stepped client and compares what
 * client and server hold afterwards. Pick chooses from the line-up, GoToLooks opens the second
 * step, EnterAs types a name and waits for the world, and ChangeRole leads from the world back to
 * the list. They belong in this order, because each waits for something that the one before it
 * opens. Where a test needs two actions with no time between them, it calls Click or the window's
 * own handlers instead of Press.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests.Login;

/// <summary>Roles are made, chosen and deleted by pointer and keys.</summary>
public sealed partial class RoleTests : IDisposable
{
    /// <summary>
    /// The test framework builds a new instance for each test, so no test sees the roles or
    /// settings of another's game.
    /// </summary>
    private readonly WorldGame _game = WorldGame.Start();

    /// <summary>
    /// Looked up at each use, because the current actor changes with the choice. It can be read
    /// once Pick has returned.
    /// </summary>
    private static ClientModel Figure => CreateActorScene.Instance!.GetCurActor()!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Two_roles_are_made_and_the_first_is_deleted()
    {
        // The setting is switched on first to show that the figure's springs are stilled without
        // changing the player's own choice.
        GlobalSettings.Instance.DynamicBone = true;
        _game.LogIn();
        Pick(vocation: 1);
        Assert.Equal("Warden", _game.Read("VocationName"));
        Press("Gender/Woman");
        Assert.True(GlobalSettings.Instance.DynamicBone);
        Assert.DoesNotContain(Figure.Trans!.SceneObject.GetComponentsInChildren<SpringBone>(), spring => spring.Enabled);
        // A drag of 100 pixels to the right has to turn the figure by 50 to 61 degrees.
        _game.Drag(new Vector2(500, 360), new Vector2(600, 360));
        Assert.InRange(Rotations.Angle(Figure.Trans!.LocalRotation, Quaternion.Identity), 50, 61);
        _game.Shot("chosen");
        GoToLooks();
        Press("HairColorButton");
        _game.Click(_game.ScreenPointOf(WorldGame.Shown<ScrollViewEx>().Single().GetCellByIdx(3)!));
        _game.Step(0.5f);
        _game.Shot("looks");
        EnterAs("Tilda");
        Assert.Equal((1u, 2u, "Tilda"), (_game.ServerPlayer.Brief.rid, _game.ServerPlayer.Brief.gender, _game.Player.UserName));
        Assert.Contains(14023u, _game.ServerPlayer.Brief.shows);

        ChangeRole();
        Press("Actor2Button");
        Pick(vocation: 3);
        GoToLooks();
        // The random looks may come with a name; EnterAs clears the field before it types.
        Press("RandomButton");
        EnterAs("Flint");

        ChangeRole();
        _game.Shot("roles");
        Press("Actor1Button");
        Press("RemoveButton");
        Press("OKButton");
        // The remaining role moves up, so the first slot shows Flint once the deletion has
        // arrived.
        _game.StepUntil(() => _game.Read("Actor1Button/Select/Selected/NameText") == "Flint", "sees the first role gone");
        Press("StartButton");
        _game.StepUntilInPlay();
        Assert.Equal("Flint", _game.Player.UserName);
    }

    [Fact]
    public void A_refused_name_is_explained_and_going_back_before_the_answer_still_gives_one_role_only()
    {
        _game.ExpectErrors("服务端报错");
        _game.LogIn();
        using var other = EnterOther();
        // The scripted player is the only one on the server while this client is still choosing,
        // so Single finds the name that is taken.
        var taken = _game.Lockstep.Ask(() => System.Text.Encoding.UTF8.GetString(_game.Server.Get<Players>().All.Single().Brief.name!));
        Pick(vocation: 2);
        GoToLooks();
        (string, string)[] faults =
            [("", "CREATE_ROLE_FAIL1"), ("a b", "CREATE_ROLE_FAIL2"), ("Oldcrackpot", "CREATE_ROLE_FAIL3"), ("Abcdefghijklmno", "NAME_COUNT_EXCEED")];
        foreach (var (name, key) in faults)
        {
            Name(name);
            Press("EnterGameButton");
            _game.StepUntil(() => _game.Sees(zr.TextHelper.GetConstText(key)), "reads " + key);
            Press("OKButton");
        }

        string? stack = null;
        // Keeps the trace of the latest error and passes over other kinds. As the variable starts
        // as null, comparing it with an empty text demands both that an error was logged and that
        // it carried no stack trace.
        void Note(string message, string trace, LogKind kind, bool fromMainThread) => stack = kind == LogKind.Error ? trace : stack;
        Log.Written += Note;
        Name(taken);
        Press("EnterGameButton");
        _game.StepUntil(() => _game.Sees("name"), "reads that the name is taken");
        Log.Written -= Note;
        Assert.Equal("", stack);
        // A refused name must not be kept as the name of the login, and the button must work again
        // for the next try.
        Assert.NotEqual(taken, GlobalConfig.Instance.LoginInfo.Name);
        var enter = _game.Find("EnterGameButton")!.GetComponent<Button>()!;
        Assert.True(enter.Interactable);

        Name("Abcdefghijklmn");
        var window = (UICreateActorWindow)UIManager.Instance.GetWindow("UICreateActorWindow")!;
        // The first call sends the request and locks the button. The second call goes round the
        // locked button with another name, and then the player steps back, all before the answer.
        // One role with the first name must come of it.
        window.OnClickEnterGameBtn();
        Assert.False(enter.Interactable);
        Name("Second");
        window.OnClickEnterGameBtn();
        window.OnClickExitBtn();
        _game.StepUntilInPlay();
        Assert.Equal(2u, Game.Instance.LocalPlayerVocation);
        ChangeRole();
        Assert.Equal("Abcdefghijklmn"u8.ToArray(), Assert.Single(Game.Instance.CharacterList).name);
    }

    [Fact]
    public void The_card_that_leaves_with_a_rejected_vocation_leads_nowhere()
    {
        _game.LogIn();
        Pick(vocation: 1);
        _game.Step(1);
        // Click is used because Press would step between the two, and the card would have time to
        // leave before its button is hit.
        _game.Click("ExitButton");
        _game.Click("NextStepButton");
        _game.Step(1);
        Assert.Null(_game.Find("StepTwoPanel"));

        Pick(vocation: 2);
        GoToLooks();
        EnterAs("Cinder");
        Assert.Equal(2u, _game.ServerPlayer.Brief.rid);
    }

    /// <summary>
    /// Blocks until the scripted player is in. The caller owns the result and disposes of it when
    /// the test ends.
    /// </summary>
    private IDisposable EnterOther() => _game.Server.EnterScripted("eve").Result;

    /// <summary>
    /// Waits for the button, then steps a little before and after the click. Anything still waiting
    /// for an answer may therefore be answered during a press.
    /// </summary>
    private void Press(string button)
    {
        _game.StepUntil(() => _game.Find(button) is not null, "sees " + button);
        _game.Step(0.3f);
        _game.Click(button);
        _game.Step(0.3f);
    }

    private void Pick(int vocation)
    {
        // The pattern is also false while there is no scene instance yet, so the wait can begin
        // before the line-up exists.
        _game.StepUntil(() => CreateActorScene.Instance is { LoadFinish: true }, "sees the line-up");
        _game.Step(1);
        _game.Shot("line-up");
        Press($"VocationSceneBtn{vocation}");
        _game.StepUntil(() => _game.Find("NextStepButton") is not null, "sees the chosen one");
    }

    private void GoToLooks()
    {
        Press("NextStepButton");
        _game.StepUntil(() => _game.Find("EnterGameButton") is not null, "comes to the second step");
    }

    /// <summary>
    /// Sets the text without keys, which also allows names that are meant to be refused. The second
    /// step must be open, or there is no field to find.
    /// </summary>
    private void Name(string name) => _game.Find("NameInputField_2")!.GetComponent<InputField>()!.Text = name;

    private void EnterAs(string name)
    {
        // Typing adds to what the field holds, so an offered or earlier name has to go first.
        Name("");
        Press("NameInputField_2");
        _game.Type(name);
        Press("EnterGameButton");
        _game.StepUntilInPlay();
    }

    private void ChangeRole()
    {
        // Needs a player in the world. The settings are opened by code, and only the change of
        // role is pressed.
        UIManager.Instance.ShowSysWindow("UISettingMainWindow");
        Press("ChangeRoleButton");
        _game.StepUntil(() => _game.Find("StartButton") is not null, "comes to the roles");
        _game.Step(1);
    }
}
