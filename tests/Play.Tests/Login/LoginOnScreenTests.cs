using Kiln.Sample.Server;

namespace Kiln.Play.Tests.Login;

/// <summary>The whole program on a screen of its own, played with the mouse by somebody who has never seen it.</summary>
public sealed class LoginOnScreenTests : OnScreenTest
{
    [Fact]
    public async Task Somebody_new_finds_the_way_in_and_out_and_in_again()
    {
        using var game = StartGame();
        SeeAccountQuestion();
        Screen.Type("Maro");
        Screen.Press("Return");
        ReadNotices();

        // The third server is under maintenance, and the first login asks the player to agree to the rules.
        PickServer(372);
        PressLogin();
        SeeSheet("the question about the rules", 360, 196, 920, 524);
        Screen.Click(764, 472);
        PressLogin();
        PickServer(212);
        Assert.False(IsInGame);
        PressLogin();
        SeeRoles();
        Assert.True(IsInGame);

        Screen.Click(112, 56);
        SeeAccountQuestion();
        Screen.Click(640, 452);
        ReadNotices();
        await Server.DisposeAsync();
        PressLogin();
        SeeSheet("that the servers do not answer", 380, 260, 900, 460);
        Server = await SampleServer.Start(Settings);
        Screen.Click(640, 402);
        PressLogin();
        SeeRoles();
        Assert.False(game.HasEnded);
    }
}
