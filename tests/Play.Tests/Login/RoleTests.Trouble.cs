/*
 * Leads a stepped client and its server through failures on the way to a role: a full list, a lost
 * session, doubled requests, a late answer, an entry that throws and a model that does not load.
 * Each test brings the trouble about, waits with StepUntil for the explanation or the state that
 * must follow, and then checks where the player stands. AskForRole and LogInWithRoles make roles
 * by message, and LogInAgain fetches the list anew, so that a test can begin with a filled list.
 * Errors that the trouble writes to the log are announced with ExpectErrors beforehand.
 */
using System.Text;
using Kiln.Protocol;
using Kiln.Sample.Server;
using Net;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests.Login;

// What may go wrong on the way to a role: the player reads why, and can go on.
public sealed partial class RoleTests
{
    /// <summary>
    /// Key of the avatar part whose model paths are replaced, so that a role wearing this body
    /// cannot be shown.
    /// </summary>
    private const uint WardenBody = 1111;

    [Fact]
    public void A_full_list_is_explained_and_its_roles_still_enter()
    {
        _game.ExpectErrors("服务端报错");
        // A limit of 2 leaves one slot beside the role that LogInWithRoles makes, so the third
        // button is the shut one.
        KilnSettings.Current.Server.RoleLimit = 2;
        LogInWithRoles(1);
        Press("Actor3Button");
        _game.StepUntil(() => _game.Sees("No room"), "reads that the slot is shut");
        _game.Shot("shut-slot");
        Press("OKButton");

        // The list fills while the player is still choosing.
        Press("Actor2Button");
        // The second slot is still free here. AskForRole then fills it behind the window's back,
        // so the request for Toomany would be the third role of two and is refused.
        Pick(vocation: 2);
        GoToLooks();
        AskForRole(3);
        Name("Toomany");
        Press("EnterGameButton");
        // The expected words come from the client's own error table, so a new wording there does
        // not break the test.
        var full = DBManager.Instance.GetDB<DBErrorCode>()!.GetErrorInfo(ErrorCode.ERR_ACCOUNT_ROLE_FULL)!.mDesc;
        _game.StepUntil(() => _game.Sees(full), "reads that the list is full");

        // Only a new login shows what the server kept: Role1 and Role3, but not Toomany.
        LogInAgain();
        Assert.Equal(2, Game.Instance.CharacterList.Count);
        Press("StartButton");
        _game.StepUntilInPlay();
    }

    [Fact]
    public void A_server_lost_while_a_role_is_made_is_explained_and_the_next_login_makes_only_one_role()
    {
        _game.ExpectErrors("Disconnect to");
        _game.LogIn();
        Pick(vocation: 1);
        GoToLooks();
        Name("Tilda");

        // The session ends on the server, and the window's handler is called directly. Press would
        // step the game before its click, and the client might notice the loss before it sends the
        // request.
        _game.Lockstep.Do(() => _game.Server.Get<SessionHost>().SessionsOf(Game.Instance.AccountIdx).Single().Finish());
        ((UICreateActorWindow)UIManager.Instance.GetWindow("UICreateActorWindow")!).OnClickEnterGameBtn();
        _game.StepUntil(() => _game.Sees(zr.TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_34")), "reads that the server is gone");
        _game.Shot("server-gone");
        Press("OKButton");
        _game.StepUntil(() => _game.Find("UIQuickLoginWindow") is not null, "is back at the login");

        // The same name is used again. Had the lost request made a role after all, the list would
        // hold two at the end.
        _game.LogIn();
        Pick(vocation: 1);
        GoToLooks();
        EnterAs("Tilda");
        ChangeRole();
        Assert.Single(Game.Instance.CharacterList);
    }

    [Fact]
    public void A_second_request_before_the_first_answer_does_not_change_the_role_that_enters()
    {
        _game.LogIn();
        Pick(vocation: 2);
        GoToLooks();
        var name = _game.Find("NameInputField_2")!.GetComponent<Hearth.InputField>()!;
        name.Text = "First";
        var window = (UICreateActorWindow)UIManager.Instance.GetWindow("UICreateActorWindow")!;
        // From here to StepUntilInPlay the test takes no step, so the second request leaves before
        // the first answer is handled.
        window.OnClickEnterGameBtn();

        // The player leaves the window and comes back.
        window.ResetUI();
        window.OnClickActorBtn(3);
        name.Text = "Second";
        window.OnClickEnterGameBtn();
        _game.StepUntilInPlay();
        // The answer to the first request decides who enters, although both requests make a role,
        // as the count of 2 below shows.
        Assert.Equal((2u, 2u, "First"), (_game.ServerPlayer.Brief.rid, Game.Instance.LocalPlayerVocation, _game.Player.UserName));
        ChangeRole();
        Assert.Equal(2, Game.Instance.CharacterList.Count);
    }

    [Fact]
    public void A_late_answer_does_not_bring_a_player_who_is_back_at_the_login_into_the_world()
    {
        _game.LogIn();
        Pick(vocation: 1);
        GoToLooks();
        Name("Tilda");
        var window = (UICreateActorWindow)UIManager.Instance.GetWindow("UICreateActorWindow")!;
        window.OnClickEnterGameBtn();
        Const.Region = RegionType.HKTW;
        // The player goes back twice while the request is still unanswered. The steps afterwards
        // give the answer time to come, and it must neither start the world nor close the login.
        window.OnClickExitBtn();
        window.OnClickExitBtn();
        _game.Step(3);
        Assert.False(Game.Instance.IsEnterGame);
        Assert.NotNull(_game.Find("UIQuickLoginWindow"));
    }

    [Fact]
    public void A_role_that_the_server_fails_to_let_in_is_explained_and_nothing_of_the_attempt_stays()
    {
        _game.ExpectErrors("cannot enter");
        var players = _game.Server.Get<Players>();
        // Fail is a named function rather than a lambda so that the same handler can be taken off
        // again further down.
        players.Entered += Fail;
        _game.LogIn();
        Pick(vocation: 1);
        GoToLooks();
        // Each attempt makes its role before the entry fails, so the second needs a name of its
        // own, and two roles are in the list later.
        foreach (var name in (string[])["Tilda", "Flint"])
        {
            Name(name);
            Press("EnterGameButton");
            AssertStumbles();
        }

        LogInAgain();
        Assert.Equal(2, Game.Instance.CharacterList.Count);
        Press("StartButton");
        AssertStumbles();
        // The failed entries must leave no player behind in the server's world.
        Assert.Empty(_game.Lockstep.Ask(() => players.All));

        players.Entered -= Fail;
        Press("StartButton");
        _game.StepUntilInPlay();
        // Fail had set level 9 and saved it before it threw, so level 1 shows that this change was
        // undone as well.
        Assert.Equal(1u, _game.ServerPlayer.Level);

        // Waits for the message to go as well as to come. Otherwise the next attempt could take
        // the old message for its own.
        void AssertStumbles()
        {
            _game.StepUntil(() => _game.Sees("stumbled over this character"), "reads that the role cannot enter");
            _game.Shot("stumbled");
            _game.StepUntil(() => !_game.Sees("stumbled over this character"), "has read it");
        }

        static void Fail(Sample.Server.Player player)
        {
            // The change is made and saved before the exception, so that the failed attempt has
            // something to leave behind.
            player.Brief.level = 9;
            player.SaveRole(player.Role);
            throw new KeyNotFoundException("a row that has left the tables");
        }
    }

    [Fact]
    public void A_model_that_fails_to_load_does_not_keep_the_player_from_choosing_or_making_roles()
    {
        const string Missing = "L_Avatar/Missing";
        _game.ExpectErrors("Missing", "missing");
        var body = DBAvatarPart.GetAvatarPartData(WardenBody)!;
        // All four paths are replaced before the login, so that no variant of the body is left to
        // load instead.
        body.path = body.low_path = body.high_path_create_role = body.high_path_pbr = Missing;
        // The first role wears the missing body and the second does not, so one slot fails while
        // the other can be shown.
        LogInWithRoles(1, 3);
        _game.StepUntil(() => _game.Find("StartButton") is not null && !UIManager.Instance.LoadingBKIsShow, "can start");
        // Proves that the model did fail to load; without this the rest would pass for the wrong
        // reason.
        Assert.NotEmpty(_game.Errors);

        Press("Actor2Button");
        // Exactly one figure may be loaded and visible. It must be the second role, made by
        // AskForRole with vocation 3 and gender 1, hence the type of (3, 1).
        var shown = Assert.Single(ActorManager.Instance!.ActorSet.Values, figure => figure is { IsResLoaded: true, mVisibleCtrl.IsVisible: true });
        Assert.Equal(ActorHelper.RoleIdToTypeId(3, 1), shown.TypeIdx);
        Press("Actor3Button");
        Pick(vocation: 2);
        GoToLooks();
        EnterAs("Ember");
    }

    /// <summary>
    /// The first login gives the connection over which the roles are requested, and the second one
    /// opens the list that contains them. Pass different vocations, since AskForRole makes the name
    /// from the vocation.
    /// </summary>
    private void LogInWithRoles(params uint[] vocations)
    {
        _game.LogIn();
        foreach (var vocation in vocations)
            AskForRole(vocation);
        LogInAgain();
    }

    /// <summary>Requests a role directly, without the windows.</summary>
    private void AskForRole(uint vocation)
    {
        // The answer ends the wait whatever it says, so callers check the list themselves.
        // Vocation 3, for example, asks for a role named Role3.
        var isAnswered = false;
        Game.Instance.On<S2CCreateRole>(_ => isAnswered = true);
        var server = (uint)GlobalConfig.Instance.LoginInfo.ServerInfo!.SId;
        NetClient.BaseClient.Send(
            new C2SCreateRole { rid = vocation, gender = 1, server_id = server, name = Encoding.UTF8.GetBytes($"Role{vocation}") });
        _game.StepUntil(() => isAnswered, "has the role");
    }

    private void LogInAgain()
    {
        // Waiting for the login window keeps LogIn from acting on windows that are still being
        // left.
        Game.Instance.Relogin();
        _game.StepUntil(() => _game.Find("UIQuickLoginWindow") is not null, "is at the login");
        _game.LogIn();
    }
}
