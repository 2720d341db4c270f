using Kiln.Play.Tests.Login;

namespace Kiln.Play.Tests.Developers;

/// <summary>The console of the whole program, used with a real keyboard.</summary>
public sealed class ConsoleOnScreenTests : OnScreenTest
{
    [Fact]
    public async Task A_developer_types_commands_for_server_scripts_and_client()
    {
        Settings.Developer.Tools = true;
        Settings.Server.CommandAccounts = ["Maro"];
        (await Server.EnterScripted("Maro")).Dispose();
        using var game = StartGame();
        EnterWorld();

        ToggleConsole();
        Enter("c:#lv&5", () => Holds(role => role.Level == 5), "the server does not obey");
        Enter("monster 2003 1", () => Holds(role => role.Seen.Any(unit => unit.Actor.Id == 2003)), "the scripts do not call a stag");
        Enter("test_lua Nothing", () => game.Lines.Any(line => line.Contains("Can not find method Nothing")), "the client does not answer");
    }

    private void Enter(string command, Func<bool> happened, string failure)
    {
        var tries = 0;
        Screen.Repeat(() =>
        {
            // Either the text came too early, or the key that opens the console did.
            if (tries++ % 2 == 1)
                ToggleConsole();
            Screen.Type(command);
            Screen.Press("Return");
        }, happened, failure);
    }

    /// <summary>The console takes text from its next picture on.</summary>
    private void ToggleConsole()
    {
        Screen.Press("Tab");
        Thread.Sleep(1000);
    }
}
