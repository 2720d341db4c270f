using Kiln.Sample.Server;

namespace Kiln.Play.Tests.Login;

/// <summary>The whole program on a screen of its own, played with the mouse by somebody who has never seen it.</summary>
public sealed class LoginOnScreenTests : OnScreenTest
{
    private static readonly Sheet _trouble = new(380, 260, 900, 460);

    /// <summary>A refusal covers the line about the rules, below the login button.</summary>
    private bool IsRefused => Screen.ColorAt(436, 690).R < 150;

    [Fact]
    public async Task Somebody_new_finds_the_way_in_and_out_and_in_again()
    {
        using var game = StartGame();
        EnterAccount();
        ReadNotices();

        // The third server is under maintenance.
        PickServer(372);
        AgreeToRules();
        Screen.Repeat(PressLogin, () => IsRefused, "a closed server does not say so");
        Assert.False(IsInGame);
        PickServer(212);
        Screen.Repeat(PressLogin, () => Sees(LineUp), "the line-up does not appear");
        Assert.True(IsInGame);

        Screen.Repeat(() => Screen.Click(112, 56), () => !Sees(LineUp), "there is no way back");
        SeeAccountQuestion();
        Screen.Repeat(() => Screen.Click(640, 452), () => !Sees(Account), "the known account is not taken");
        ReadNotices();
        await Server.DisposeAsync();
        Screen.Repeat(PressLogin, () => Sees(_trouble), "nobody says that the servers do not answer");
        Server = await SampleServer.Start(Settings);
        Screen.Repeat(() => Screen.Click(640, 402), IsAtLogin, "the message stays");
        Screen.Repeat(PressLogin, () => Sees(LineUp), "the line-up does not appear again");
        Assert.False(game.HasEnded);
    }
}
