using System.Diagnostics;
using Hearth;
using Kiln.Protocol;
using Kiln.Sample.Server;
using Newtonsoft.Json;

namespace Kiln.Play.Tests.Login;

/// <summary>Gives tests the whole program on a screen of its own, a server, and the steps by which the account "Maro" gets in.</summary>
public abstract class OnScreenTest : IAsyncLifetime
{
    private static readonly Color32 _paper = new(0xF5, 0xE9, 0xD5);
    private static readonly TimeSpan _retry = TimeSpan.FromSeconds(3);

    private readonly string _folder = Directory.CreateTempSubdirectory("kiln-road-").FullName;

    protected VirtualScreen Screen { get; } = new();

    protected KilnSettings Settings { get; private set; } = null!;

    protected SampleServer Server { get; set; } = null!;

    protected bool IsInGame => Server.Get<GameLoop>().Ask(
        () => Server.Get<SessionHost>().SessionsOf(Server.Get<AccountStore>().FindAccount("Maro")).Any()).Result;

    public async ValueTask InitializeAsync()
    {
        Settings = KilnSettings.Load(PackedWorld.SettingsFile);
        Settings.Chat = new ChatSettings();
        Settings.Server = new ServerSettings { DataFolder = Path.Join(_folder, "server"), WorldFolder = PackedWorld.Folder };
        Server = await SampleServer.Start(Settings);
        // A server that comes back has the same ports.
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

    protected ScreenProgram StartGame()
    {
        var settings = Path.Join(_folder, KilnSettings.FileName);
        File.WriteAllText(settings, JsonConvert.SerializeObject(Settings));
        return Screen.Run(
            "Kiln.Desktop", "--settings", settings, "--world", PackedWorld.Folder, "--player", Path.Join(_folder, "player"),
            "--size", $"{Screen.Width}x{Screen.Height}");
    }

    /// <summary>Goes the whole way into the world, with a role that the account already has.</summary>
    protected void EnterWorld()
    {
        ComeToLogin();
        Repeat(PressLoginAndStart, () => Holds(role => role.IsPresent), "the role does not enter the world");
    }

    /// <summary>Goes through everything that comes before the first login.</summary>
    protected void ComeToLogin()
    {
        SeeAccountQuestion();
        Screen.Type("Maro");
        Screen.Press("Return");
        ReadNotices();
        PickServer(212);
        PressLogin();
        SeeSheet("the question about the rules", 360, 196, 920, 524);
        Screen.Click(764, 472);
    }

    protected bool Holds(Func<Sample.Server.Player, bool> question) =>
        Server.Get<GameLoop>().Ask(() => Server.Get<Players>().All.Any(question)).Result;

    /// <summary>Repeats an action until it works, since a slow program may miss input that comes too early.</summary>
    protected void Repeat(Action act, Func<bool> happened, string what)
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

    protected void SeeAccountQuestion() => SeeSheet("the question about who plays", 420, 212, 860, 508);

    protected void SeeRoles() => SeeSheet("the heading of the line-up", 400, 32, 880, 96);

    protected void ReadNotices()
    {
        SeeSheet("the notices", 192, 80, 1088, 640);
        Screen.Click(640, 588);
        Thread.Sleep(500);
    }

    protected void PickServer(int y)
    {
        Screen.Click(530, 642);
        SeeSheet("the servers", 192, 80, 1088, 640);
        Screen.Click(700, y);
        Thread.Sleep(500);
    }

    protected void PressLogin()
    {
        Screen.Click(796, 642);
        Thread.Sleep(500);
    }

    /// <summary>Waits for a sheet of paper with these edges.</summary>
    protected void SeeSheet(string what, int left, int top, int right, int bottom) =>
        Screen.WaitFor(() => Shows(Screen.Picture(), new Sheet(left, top, right, bottom)), "cannot see " + what);

    protected bool Shows(Texture picture, Sheet sheet)
    {
        const int inside = 14, outside = 24, tolerance = 6;
        var (left, top, right, bottom) = sheet;
        return IsPaper(left + inside, top + inside) && IsPaper(right - inside, bottom - inside)
            && !IsPaper(left - outside, top - outside) && !IsPaper(right + outside, top - outside);

        bool IsPaper(int x, int y) => Screen.ColorAt(picture, x, y) is var color
            && Math.Abs(color.R - _paper.R) <= tolerance && Math.Abs(color.G - _paper.G) <= tolerance && Math.Abs(color.B - _paper.B) <= tolerance;
    }

    /// <summary>Clicks both buttons, since each lies where the other screen has nothing.</summary>
    private void PressLoginAndStart()
    {
        PressLogin();
        Screen.Click(1048, 564);
    }

    /// <summary>The edges of a sheet of paper.</summary>
    protected readonly record struct Sheet(int Left, int Top, int Right, int Bottom);
}
