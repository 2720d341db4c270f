/*
 * These deeds work on both sides of the entrance: without a hero they press the steps towards a
 * role, and with one they log out, change settings or lose the connection. Entrance knows the
 * orderly way in, while TakeAnyStep presses whatever step is free. Deeds that may put the player
 * out of the world set hands.MayBeOut before they act, and those that break the connection call
 * Outage.Begin first. Keep that order, so that the state is announced before its cause.
 */
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using zr.ui.wui;

namespace Kiln.Chance.Deeds;

/// <summary>The ways in and out of the game, and all that may interrupt them.</summary>
internal sealed class Entering(Hands hands) : ITopic
{
    private const uint Settings = 12;
    /// <summary>
    /// The client is pointed here while the server is to seem gone.
    /// </summary>
    private const int DeadPort = 1;

    /// <summary>Seconds without a server after which the client has given up.</summary>
    private const int TooLong = 90;

    /// <summary>On the way to a role, forwards and back.</summary>
    private static readonly string[] _steps =
    [
        "Actor1Button", "Actor2Button", "Actor3Button", "RemoveButton", "ExitButton", "ReturnButton", "StartButton", "OKButton", "CancelButton",
        "NextStepButton", "EnterGameButton", "RandomButton", "Man", "Woman", "GenerateNameButton_2", "VocationButton1", "VocationButton2",
        "VocationButton3", "VocationSceneBtn1", "VocationSceneBtn2", "VocationSceneBtn3",
    ];

    /// <summary>Many of these are refused.</summary>
    private static readonly string[] _names =
    [
        "", "a b", "Oldcrackpot", "Abcdefghijklmno", "Abcdefghijklmn", "Eve", "도자기", "<b>x", "Ash", "O'Neil", "Ünal", "👍", "x", "   ", "Tilda",
    ];

    private readonly Entrance _entrance = new(hands);

    private WorldGame Game => hands.Game;

    /// <summary>
    /// "on" applies only without a hero; "outage" and "elsewhere" only with one.
    /// </summary>
    public Deed[] Deeds =>
    [
        new("on", 30, chance => Hands.Hero is null ? _entrance.GoOn(chance) : null),
        new("step", 20, TakeAnyStep),
        new("looks", 8, ChangeLooks),
        new("name", 6, WriteName),
        new("log-out", 4, chance => UseSettings("LogOutButton", chance)),
        new("change-role", 6, chance => UseSettings("ChangeRoleButton", chance)),
        new("choice", 4, ChangeSetting),
        new("give-up", 6, _ => GiveUp()),
        new("outage", 3, LoseNetwork),
        new("elsewhere", 2, LogInElsewhere),
    ];

    private string? TakeAnyStep(Random chance)
    {
        // Only steps that are free now are drawn from, so most of the list drops out on any one
        // screen.
        if (Hands.Hero is not null || chance.PickAny(_steps.Where(step => Game.FindFree(step) is not null)) is not { } step)
            return null;
        // While the connection comes back, it may be the one that gives up.
        hands.MayBeOut = true;
        return hands.Click(step);
    }

    /// <summary>
    /// Needs no check for a hero, since the controls come from the window for creating an actor
    /// alone.
    /// </summary>
    private string? ChangeLooks(Random chance) =>
        hands.Click(chance.PickAny(hands.Controls(window => window == "UICreateActorWindow").Select(each => each.Control)));

    private string? WriteName(Random chance)
    {
        if (Game.FindFree("NameInputField_2") is not { } field)
            return null;
        var name = chance.Pick(_names);
        _entrance.Write(field, name);
        return $"\"{name}\"";
    }

    private string? UseSettings(string button, Random chance)
    {
        // The settings button is clicked only if the window is not open yet; null means that it
        // could not be opened.
        if (UIManager.Instance.GetWindow("UISettingMainWindow") is null
            && hands.Click(WorldGame.Shown<UISysConfigBtn>().FirstOrDefault(each => each.UIMainBtnId == Settings)?.SceneObject) is null)
            return null;
        Game.Step(0.3f + chance.NextSingle());
        hands.MayBeOut = true;
        // A missing button gives text such as "no LogOutButton" instead of null, because the
        // window may have been opened on the way.
        return hands.Click(button) ?? "no " + button;
    }

    private string? GiveUp()
    {
        hands.MayBeOut = true;
        return hands.Click("UIAutoConnectWindow/CancelButton");
    }

    /// <summary>Chooses another language, graphics level or size, which may need a new start.</summary>
    private string? ChangeSetting(Random chance)
    {
        // Going through UseSettings also sets MayBeOut, which a choice that restarts the game
        // needs.
        if (UseSettings(chance.Pick("GraphicsChoice", "LanguageChoice", "SizeChoice"), chance) is not { } list)
            return null;
        Game.Step(0.3f);
        // The entries of the opened list are known by a Toggle and a name that begins with "Item",
        // in whatever window they are.
        var items = hands.Controls(_ => true).Select(each => each.Control)
            .Where(control => control.GetComponent<Toggle>() is not null && control.Name.StartsWith("Item"));
        return $"{list} {hands.Click(chance.PickAny(items))}";
    }

    /// <summary>For some seconds, nothing answers where the server was.</summary>
    private string? LoseNetwork(Random chance)
    {
        if (Hands.Hero is null)
            return null;
        // One outage in four lasts 90 seconds, the others 1 to 19.
        var (seconds, client) = (chance.OneIn(4) ? TooLong : chance.Next(1, 20), zr.Game.Instance);
        // Only the long outage adds the permission; an earlier one is kept.
        hands.MayBeOut |= seconds == TooLong;
        Outage.Begin(Game);
        Game.OnServer((_, _) => Game.Server.Get<SessionHost>().CutAll());
        // Cutting the sessions alone would leave the server within reach of a new connection, so
        // the port changes too.
        client.ServerPort = DeadPort;
        Game.StepFor(seconds, () => Game.FindFree("OKButton") is not null);
        // Put back when the wait is over, or later attempts to connect would still go to the dead
        // port.
        client.ServerPort = Game.Server.MainPort;
        return $"for {seconds} s";
    }

    /// <summary>Somebody enters with the same account on another computer, and leaves at once.</summary>
    private string? LogInElsewhere(Random chance)
    {
        if (Hands.Hero is null || Game.ServerPlayer is not { IsPresent: true })
            return null;
        hands.MayBeOut = true;
        Outage.Begin(Game);
        // Result waits until the second login is complete, and Dispose ends it straight away.
        Game.Server.EnterScripted(zr.GlobalConfig.Instance.LoginInfo.AccName).Result.Dispose();
        // Does no work of its own; the call lets the server take its turn before the deed ends.
        Game.OnServer((_, _) => { });
        return "";
    }
}
