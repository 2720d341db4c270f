using System.Diagnostics;
using Hearth;
using Kiln.Protocol;
using Kiln.Sample.Server;
using zr;

namespace Kiln.Harness;

/// <summary>The real client and the real sample server in one process and on one clock.</summary>
/// <remarks>
/// Time passes only in steps, as fast as they can run. An error line in the client's log or the server's fails the step that wrote it,
/// unless it is expected.
/// Use it on the thread that made it: <c>using var game = WorldGame.Enter();</c>. Entering, input and pictures have files of their own.
/// </remarks>
public sealed partial class WorldGame : IDisposable
{
    public const float Frame = 1f / MainGame.PlayFrameRate;

    /// <summary>Extra real time for what the game's clock does not cover: files and HTTP.</summary>
    private static readonly TimeSpan _grace = TimeSpan.FromSeconds(60);

    private readonly string _folder = Directory.CreateTempSubdirectory("kiln-world-").FullName;
    private readonly WorldOptions _options;
    private readonly List<string> _expected = [];
    private readonly List<string> _errors = [];
    private readonly Action _frame;
    private Application _app;
    private int _errorsChecked;

    private WorldGame(WorldOptions options)
    {
        _options = options;
        KilnSettings.Current = KilnSettings.Load(Path.Join(Repository.Folder, KilnSettings.FileName));
        KilnSettings.Current.Server = new ServerSettings { DataFolder = Path.Join(_folder, "server"), WorldFolder = options.WorldFolder };
        KilnSettings.Current.Developer.Tools = options.DeveloperTools;
        KilnSettings.Current.Server.CommandAccounts = options.DeveloperTools ? [Account] : [];
        _frame = () =>
        {
            Stepping?.Invoke();
            DeliverLate();
            var start = Stopwatch.GetTimestamp();
            _app!.Step(Pace);
            LastFrame = Stopwatch.GetElapsedTime(start);
        };
        OpenServer();
        OpenClient();
    }

    /// <summary>Raised before each of the client's frames, while the server rests, for whoever else plays along.</summary>
    public event Action? Stepping;

    /// <summary>Seconds of game time for each frame.</summary>
    public float Pace { get; set; } = Frame;

    public SampleServer Server { get; private set; }

    public Lockstep Lockstep { get; private set; }

    /// <summary>The local player in the client. A change of map makes a new one.</summary>
    public Actor Player => Game.Instance.GetLocalPlayer() ?? throw new InvalidOperationException("there is no local player");

    /// <summary>The local player's role on the server; change it inside <see cref="OnServer"/>.</summary>
    public Sample.Server.Player ServerPlayer => Server.Get<Players>().Find(Game.Instance.LocalPlayerID.obj_idx)!;

    /// <summary>How long the client's last frame took, without the server and without loading on other threads.</summary>
    public TimeSpan LastFrame { get; private set; }

    /// <summary>Every error line so far, the expected ones too.</summary>
    public IReadOnlyList<string> Errors => _errors;

    /// <summary>From now on, error lines that contain one of these texts do not fail a step.</summary>
    public void ExpectErrors(params string[] parts) => _expected.AddRange(parts);

    /// <summary>Takes back what was expected with the same texts.</summary>
    public void ExpectNoMoreErrors(params string[] parts) => _expected.RemoveAll(parts.Contains);

    /// <summary>Changes something on the server; its messages reach the client with the next step.</summary>
    public void OnServer(Action<GameMaster, Sample.Server.Player> change) => Lockstep.Do(() => change(Server.Get<GameMaster>(), ServerPlayer));

    /// <summary>Runs one frame of client and server. Whatever the frame began to load is loaded before the next frame.</summary>
    public void Step()
    {
        Lockstep.Step(Pace, _frame);
        FinishFrame();
    }

    /// <summary>Lets seconds of game time pass.</summary>
    public void Step(float seconds)
    {
        for (var frames = MathF.Max(1, MathF.Round(seconds / Pace)); frames > 0; frames--)
            Step();
    }

    /// <summary>Lets the server go on alone, and then plays one long frame, as after a computer's sleep.</summary>
    public void Freeze(float seconds)
    {
        Lockstep.Step(seconds);
        var pace = Pace;
        Pace = seconds;
        Lockstep.Step(pace, _frame);
        Pace = pace;
        FinishFrame();
    }

    /// <summary>Lets time pass until something holds, but no more than this; returns whether it does.</summary>
    public bool StepFor(float seconds, Func<bool> until)
    {
        for (var frames = seconds / Pace; frames > 0 && !until(); frames--)
            Step();
        return until();
    }

    /// <param name="what">Completes "never ..." in the failure's message.</param>
    /// <param name="within">Seconds of game time.</param>
    public void StepUntil(Func<bool> done, string what, float within = 30)
    {
        if (StepFor(within, done))
            return;

        var waited = Stopwatch.StartNew();
        while (!done())
        {
            if (waited.Elapsed > _grace)
                throw new TimeoutException($"never {what}{(Shot("failure") is { } picture ? "; see " + picture : "")}");

            // The pauses get longer: a slow machine gets more time, and the game only a few more seconds.
            Thread.Sleep(TimeSpan.FromMilliseconds(5) + waited.Elapsed / 20);
            Step();
        }
    }

    public void Dispose()
    {
        CloseClient();
        CloseServer();
        Directory.Delete(_folder, recursive: true);
    }

    private void Remember(string message, string stack, LogKind kind, bool fromMainThread)
    {
        if (kind is LogKind.Error or LogKind.Exception)
            Remember($"{message}\n{stack}");
    }

    private void Remember(string error)
    {
        lock (_errors)
            _errors.Add(error);
    }

    private void FinishFrame()
    {
        // A program that has ended runs nothing more.
        if (!Application.Current.HasEnded)
            Application.Assets.FinishLoads();
        FailOnErrors();
    }

    private void FailOnErrors()
    {
        lock (_errors)
        {
            if (_errorsChecked == _errors.Count)
                return;
            var unexpected = _errors[_errorsChecked..].FindAll(error => !_expected.Exists(error.Contains));
            _errorsChecked = _errors.Count;
            if (unexpected.Count > 0)
                throw new InvalidOperationException("the game logged: " + string.Join('\n', unexpected));
        }
    }
}
