using System.Diagnostics;
using Kiln.Play.Tests.Login;
using Kiln.Sample.Server;
using Xunit;

namespace Kiln.Play.Tests.Developers;

/// <summary>The program as its settings start it, with a real keyboard.</summary>
public sealed class ConsoleOnScreenTests : ScreenRoad
{
    private static readonly TimeSpan _retry = TimeSpan.FromSeconds(3);

    [Fact]
    public async Task A_developer_types_for_server_scripts_and_client()
    {
        Settings.Developer.Tools = true;
        Settings.Server.CommandAccounts = ["Maro"];
        (await Server.EnterScripted("Maro")).Dispose();
        using var game = StartGame();
        SeeAccountQuestion();
        Screen.Type("Maro");
        Screen.Press("Return");
        ReadNotices();
        PickServer(212);
        PressLogin();
        SeeSheet("the question about the rules", 360, 196, 920, 524);
        Screen.Click(764, 472);
        Repeat(PressLoginAndStart, () => Holds(role => role.IsPresent), "the role does not enter the world");

        Screen.Press("Tab");
        Repeat(() => Enter("c:#lv&5"), () => Holds(role => role.Level == 5), "the server does not obey");
        Repeat(() => Enter("monster 2003 1"), () => Holds(role => role.Seen.Any(unit => unit.Actor.Id == 2003)), "the scripts call no stag");
        Repeat(() => Enter("test_lua Nothing"), () => game.Lines.Any(line => line.Contains("Can not find method Nothing")), "the client does not answer");
    }

    /// <summary>Where one of the two buttons is, the other screen has nothing.</summary>
    private void PressLoginAndStart()
    {
        PressLogin();
        Screen.Click(1048, 564);
    }

    private void Enter(string line)
    {
        Screen.Type(line);
        Screen.Press("Return");
    }

    private bool Holds(Func<Sample.Server.Player, bool> question) => Server.Get<GameLoop>().Ask(() => Server.Get<Players>().All.Any(question)).Result;

    /// <summary>A slow frame may miss what comes before it is ready, so it is done again.</summary>
    private void Repeat(Action act, Func<bool> happened, string what)
    {
        Stopwatch? sinceLast = null;
        Screen.WaitFor(() =>
        {
            if (happened())
                return true;
            if (sinceLast == null || sinceLast.Elapsed > _retry)
            {
                act();
                sinceLast = Stopwatch.StartNew();
            }
            return false;
        }, what);
    }
}
