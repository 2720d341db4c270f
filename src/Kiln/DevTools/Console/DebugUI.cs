using Hearth;
using Kiln;

/// <summary>The console: the last lines of the log, and a command line whose words go to the subscribed processors.</summary>
[ScriptVisible]
public partial class DebugUI : Behaviour
{
    /// <returns>Whether the command was handled.</returns>
    public delegate bool ProcessCmdDelegate(Command cmd);

    private const int MostLines = 1000;
    private const float UsualWaitTime = 0.5f;

    /// <summary>Lines of the log, oldest first.</summary>
    private readonly LinkedList<string> _log = [];
    private readonly List<ProcessCmdDelegate> _processors = [];

    /// <summary>Seconds for which the frame rate is measured; kept only for others to read.</summary>
    public float FPSUpdateWaitTime;

    /// <summary>A word as it was typed, with its parameters.</summary>
    [ScriptVisible]
    public struct Command
    {
        public string main;
        public List<string>? paramArray;

        public static Command NewCommand(string name) => new() { main = name };

        public void Add(string v) => (paramArray ??= []).Add(v);
    }

    /// <summary>For the scripts; null while the developer tools are off.</summary>
    public static DebugUI? Instance => zr.MainGame.DebugUI;

    internal IReadOnlyCollection<string> Lines => _log;

    /// <param name="type">Ignored: all kinds look the same here.</param>
    public void PushLog(string log, LogKind type = LogKind.Info)
    {
        _log.AddLast(log);
        if (_log.Count > MostLines)
            _log.RemoveFirst();
    }

    public void Clear() => _log.Clear();

    public void OnLog(string log, string stackTrace, LogKind type)
    {
        foreach (var line in LogLines.Of(log, stackTrace, type))
            PushLog(line, type);
    }

    /// <summary>Every processor gets the line, even after another has handled it. An exception goes to the caller.</summary>
    public void ProcessCommand(string text)
    {
        var pieces = text.Split(' ');
        var command = new Command { main = pieces[0], paramArray = [.. pieces[1..]] };
        var isHandled = false;
        if (command.main.Length > 0)
        {
            foreach (var processor in _processors.ToArray())
                isHandled |= processor(command);
        }

        if (!isHandled)
            PushLog("Invalid command!");
    }

    public void SubscribeProcessCmd(ProcessCmdDelegate processor) => _processors.Add(processor);

    public void UnsubscribeProcessCmd(ProcessCmdDelegate processor) => _processors.Remove(processor);

    public void UnsubscribeAllProcessCmd() => _processors.Clear();

    protected override void OnCreated() => std_w = Application.Screen.Width * std_h / Application.Screen.Height;

    protected override void OnStart()
    {
        (_isOpen, _command) = (false, "");
        if (FPSUpdateWaitTime == 0)
            FPSUpdateWaitTime = UsualWaitTime;
        _processors.Clear();
    }

    protected override void OnGui(Gui gui)
    {
        _gui = gui;
        DrawSelectedActor();
        DrawGuide();
        DrawStatusLines();
        DrawSnapshotButtons();
        DrawConsole();
        HandleShortcuts();
    }
}
