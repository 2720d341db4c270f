using Hearth;
using Kiln.Protocol;
using Kiln.Sample.Server;
using Newtonsoft.Json;

namespace Kiln.Play.Tests.Login;

/// <summary>Gives tests the whole program on a screen of its own, a server, and the steps by which the account "Maro" gets in.</summary>
public abstract class OnScreenTest : IAsyncLifetime
{
    /// <summary>The question about who plays, the question about the rules, and the heading of the line-up.</summary>
    protected static readonly Sheet Account = new(420, 212, 860, 508), Rules = new(360, 196, 920, 524), LineUp = new(400, 32, 880, 96);

    /// <summary>The notices, and the list of servers.</summary>
    protected static readonly Sheet Board = new(192, 80, 1088, 640);

    private static readonly Color32 _paper = new(0xF5, 0xE9, 0xD5);

    private readonly string _folder = Directory.CreateTempSubdirectory("kiln-road-").FullName;

    protected VirtualScreen Screen { get; } = new();

    protected KilnSettings Settings { get; private set; } = null!;

    protected SampleServer Server { get; set; } = null!;

    protected string PlayerFolder => Path.Join(_folder, "player");

    protected bool IsInGame => Server.Get<GameLoop>().Ask(
        () => Server.Get<SessionHost>().SessionsOf(Server.Get<AccountStore>().FindAccount("Maro")).Any()).Result;

    public async ValueTask InitializeAsync()
    {
        Settings = KilnSettings.Load(PackedWorld.SettingsFile);
        Settings.Chat = new ChatSettings();
        Settings.Server = new ServerSettings { DataFolder = Path.Join(_folder, "server"), WorldFolder = PackedWorld.Folder };
        Server = await SampleServer.Start(Settings);
        // A server that comes back listens where the client knows it.
        (Settings.Server.WebPort, Settings.Server.MainPort) = (new Uri(Server.WebAddress).Port, Server.MainPort);
        Settings.ControlServer.Hosts["CHINA"] = Server.WebAddress;
        Settings.Platform.UpdateCheckAddress = Server.WebAddress + "v1/updateCheck";
    }

    public async ValueTask DisposeAsync()
    {
        Screen.Dispose();
        await Server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    protected ScreenProgram StartGame() => StartGame("--size", $"{Screen.Width}x{Screen.Height}");

    protected ScreenProgram StartGame(params string[] options)
    {
        var settings = Path.Join(_folder, KilnSettings.FileName);
        File.WriteAllText(settings, JsonConvert.SerializeObject(Settings));
        return Screen.Run("Kiln.Desktop", ["--settings", settings, "--world", PackedWorld.Folder, "--player", PlayerFolder, .. options]);
    }

    /// <summary>Goes the whole way into the world, with a role that the account already has.</summary>
    protected void EnterWorld()
    {
        ComeToLogin();
        Screen.Repeat(PressLoginAndStart, () => Holds(role => role.IsPresent), "the role does not enter the world");
    }

    /// <summary>Goes through everything that comes before the first login.</summary>
    protected void ComeToLogin()
    {
        EnterAccount();
        ReadNotices();
        PickServer(212);
        AgreeToRules();
    }

    protected void EnterAccount()
    {
        SeeAccountQuestion();
        Screen.Repeat(TypeAccount, () => Sees(Board), "the notices do not appear");
    }

    protected bool Holds(Func<Sample.Server.Player, bool> question) =>
        Server.Get<GameLoop>().Ask(() => Server.Get<Players>().All.Any(question)).Result;

    /// <summary>Replaces whatever an earlier try has left in the field, which keeps the keyboard after a click beside it.</summary>
    protected void TypeAccount()
    {
        Screen.Click(100, 560);
        Screen.Press("ctrl+a");
        Screen.Type("Maro");
        Screen.Press("Return");
    }

    protected void SeeAccountQuestion() => Screen.WaitFor(() => Sees(Account), "nobody asks who plays");

    protected void ReadNotices()
    {
        Screen.WaitFor(() => Sees(Board), "the notices do not appear");
        Screen.Repeat(() => Screen.Click(640, 588), IsAtLogin, "the notices stay");
    }

    protected void PickServer(int y)
    {
        Screen.Repeat(() => Screen.Click(530, 642), () => Sees(Board), "the servers are not listed");
        Screen.Repeat(() => Screen.Click(700, y), IsAtLogin, "the list of servers stays");
    }

    /// <summary>The first press on the login button asks the player to agree, and then goes on.</summary>
    protected void AgreeToRules()
    {
        Screen.Repeat(PressLogin, () => Sees(Rules), "nobody asks about the rules");
        Screen.Repeat(() => Screen.Click(764, 472), () => !Sees(Rules), "the rules stay");
    }

    protected void PressLogin() => Screen.Click(796, 642);

    /// <summary>Whether the login screen has nothing over it, which would darken its button.</summary>
    protected bool IsAtLogin() => Screen.ColorAt(716, 642) is { R: > 180, G: < 120, B: < 80 };

    /// <summary>Whether there is a sheet of paper with these edges.</summary>
    protected bool Sees(Sheet sheet) => Shows(Screen.Picture(), sheet);

    protected bool Shows(Texture picture, Sheet sheet)
    {
        const int inside = 14, outside = 24, tolerance = 6;
        var (left, top, right, bottom) = sheet;
        return IsPaper(left + inside, top + inside) && IsPaper(right - inside, bottom - inside)
            && !IsPaper(left - outside, top - outside) && !IsPaper(right + outside, top - outside);

        bool IsPaper(int x, int y) => Screen.ColorAt(picture, x, y) is var color
            && Math.Abs(color.R - _paper.R) <= tolerance && Math.Abs(color.G - _paper.G) <= tolerance && Math.Abs(color.B - _paper.B) <= tolerance;
    }

    /// <summary>Clicks the login button and the start button, since each lies where the other screen has nothing.</summary>
    private void PressLoginAndStart()
    {
        PressLogin();
        Screen.Click(1048, 564);
    }

    /// <summary>The edges of a sheet of paper.</summary>
    protected readonly record struct Sheet(int Left, int Top, int Right, int Bottom);
}
