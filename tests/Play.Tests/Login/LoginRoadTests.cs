/*
 * Plays the way from the account question to the line-up in the real desktop program, with clicks
 * at fixed places on a virtual screen. InitializeAsync starts a sample server and notes its
 * addresses in the settings, which StartGame then writes to a file for the program. Progress is
 * read from the colours on the screen: a See method waits for a sheet before the next click.
 * Whether the account is really in is asked of the server, which the test also stops and starts
 * again halfway.
 */
using Hearth;
using Kiln.Protocol;
using Kiln.Sample.Server;
using Newtonsoft.Json;
using Xunit;

namespace Kiln.Play.Tests.Login;

/// <summary>The whole program on a screen of its own, played with the mouse by somebody who has never seen it.</summary>
public sealed class LoginRoadTests : IAsyncLifetime
{
    private static readonly Color32 _paper = new(0xF5, 0xE9, 0xD5);

    /// <summary>
    /// Holds the server's data, the player's files and the settings, and is deleted after the test.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("kiln-road-").FullName;
    private readonly VirtualScreen _screen = new();
    private KilnSettings _settings = null!;
    private SampleServer _server = null!;

    /// <summary>
    /// The question is run by the server's game loop, and Result blocks the test until the answer
    /// is there.
    /// </summary>
    private bool IsInGame => _server.Get<GameLoop>().Ask(
        () => _server.Get<SessionHost>().SessionsOf(_server.Get<AccountStore>().FindAccount("Maro")).Any()).Result;

    public async ValueTask InitializeAsync()
    {
        _settings = KilnSettings.Load(PackedWorld.SettingsFile);
        _settings.Server = new ServerSettings { DataFolder = Path.Join(_folder, "server"), WorldFolder = PackedWorld.Folder };
        _server = await SampleServer.Start(_settings);
        // A server that comes back has the same ports.
        (_settings.Server.WebPort, _settings.Server.MainPort) = (new Uri(_server.WebAddress).Port, _server.MainPort);
        // These addresses are known only once the server has started, so they are filled in here,
        // before StartGame writes the settings.
        _settings.ControlServer.Hosts["CHINA"] = _server.WebAddress;
        _settings.Platform.UpdateCheckAddress = _server.WebAddress + "v1/updateCheck";
    }

    public async ValueTask DisposeAsync()
    {
        _screen.Dispose();
        await _server.DisposeAsync();
        // Comes last, as the server keeps its data in this folder until it is stopped.
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public async Task Somebody_new_finds_the_way_in_and_out_and_in_again()
    {
        using var game = StartGame();
        SeeAccountQuestion();
        _screen.Type("Maro");
        _screen.Press("Return");
        ReadNotices();

        // The third server is being looked after, and before the first login there are rules to agree to.
        PickServer(372);
        // The first press only brings up the rules. After they are accepted, the second one tries
        // the closed server, which must leave the player at the login screen, or the next server
        // could not be picked.
        PressLogin();
        SeeSheet("the question about the rules", 360, 196, 920, 524);
        _screen.Click(764, 472);
        PressLogin();
        PickServer(212);
        Assert.False(IsInGame);
        PressLogin();
        SeeRoles();
        Assert.True(IsInGame);

        _screen.Click(112, 56);
        SeeAccountQuestion();
        _screen.Click(640, 452);
        ReadNotices();
        await _server.DisposeAsync();
        PressLogin();
        SeeSheet("that the servers do not answer", 380, 260, 900, 460);
        // The same settings give the same ports, so the running program finds the new server
        // without being restarted.
        _server = await SampleServer.Start(_settings);
        _screen.Click(640, 402);
        PressLogin();
        SeeRoles();
        Assert.False(game.HasEnded);
    }

    /// <summary>
    /// The settings are written once, so changes made after this do not reach the program.
    /// </summary>
    private ScreenProgram StartGame()
    {
        var settings = Path.Join(_folder, KilnSettings.FileName);
        File.WriteAllText(settings, JsonConvert.SerializeObject(_settings));
        return _screen.Run(
            "Kiln.Desktop", "--settings", settings, "--world", PackedWorld.Folder, "--player", Path.Join(_folder, "player"),
            "--size", $"{_screen.Width}x{_screen.Height}");
    }

    private void SeeAccountQuestion() => SeeSheet("the question who plays", 420, 212, 860, 508);

    private void SeeRoles() => SeeSheet("the heading of the line-up", 400, 32, 880, 96);

    private void ReadNotices()
    {
        SeeSheet("the notices", 192, 80, 1088, 640);
        _screen.Click(640, 588);
        // No new sheet appears that could be waited for, so a fixed pause lets the old one close.
        Thread.Sleep(500);
    }

    private void PickServer(int y)
    {
        _screen.Click(530, 642);
        SeeSheet("the servers", 192, 80, 1088, 640);
        _screen.Click(700, y);
        Thread.Sleep(500);
    }

    private void PressLogin()
    {
        _screen.Click(796, 642);
        Thread.Sleep(500);
    }

    /// <summary>Waits for a sheet of paper with these edges.</summary>
    private void SeeSheet(string what, int left, int top, int right, int bottom)
    {
        // Looks a little inside two opposite corners and a little outside the two upper ones. For
        // the account question that is paper at (434, 226) and (846, 494) but none at (396, 188)
        // and (884, 188). The outer points keep a larger sheet, such as the notices, from being
        // taken for it.
        const int inside = 14, outside = 24;
        _screen.WaitFor(() => IsPaper(left + inside, top + inside) && IsPaper(right - inside, bottom - inside)
            && !IsPaper(left - outside, top - outside) && !IsPaper(right + outside, top - outside), "no " + what);
    }

    private bool IsPaper(int x, int y)
    {
        // Allows each channel a small difference: red is 245 in _paper, so 239 to 251 will do.
        const int tolerance = 6;
        var color = _screen.ColorAt(x, y);
        return Math.Abs(color.R - _paper.R) <= tolerance && Math.Abs(color.G - _paper.G) <= tolerance && Math.Abs(color.B - _paper.B) <= tolerance;
    }
}
