using System.Collections;
using Hearth;
using Kiln;
using KilnEngine;

namespace zr.debug;

/// <summary>A command line with a history, and buttons that fill it: the built-in commands, and the rows of a table.</summary>
public class CommandPanel(SceneObject panel, DebugWindow debug) : DebugBasePanel(panel, debug)
{
    private const string TablePath = "Assets/Res/DB/debug_command.csv";

    /// <summary>The buttons of these two rows open the window's small panels.</summary>
    private const string UnitRow = "doc_148", ExperienceRow = "doc_149";

    /// <summary>Lines sent, oldest first.</summary>
    private readonly List<string> _history = [];

    /// <summary>Position in the history; -1 while nobody browses it.</summary>
    private int _cursor = -1;

    /// <summary>Null until the table is loaded.</summary>
    private InputField? _line;

    /// <summary>An entry of <see cref="DebugCommandConfig.COMMAND_LIST"/>.</summary>
    public class CommandInfo(
        string commandStr, string commandDesc, Action<CommandInfo, string[]>? action,
        string? commandParam = "", bool show = true, string docCommand = "")
    {
        /// <summary>The entry's word, and the label of its button.</summary>
        public string commandStr = commandStr, commandDesc = commandDesc;

        /// <summary>The usual arguments, separated by "&amp;".</summary>
        public string? commandParam = commandParam;

        /// <summary>The line that the entry "default" is about to run.</summary>
        public string defaultCommand = "";

        /// <summary>The line from a row of the table.</summary>
        public string docCommand = docCommand;
        public Action<CommandInfo, string[]>? action = action;
        public bool show = show;

        /// <summary>Text that the button puts into the command line.</summary>
        public string GetCommandStr() =>
            docCommand.Length > 0 ? docCommand : string.IsNullOrEmpty(commandParam) ? commandStr : $"{commandStr}&{commandParam}";
    }

    public override void OnLoadFinish() => MainGame.GetGlobalComp()!.StartRoutine(Load());

    public override void Update()
    {
        if (_line == null)
            return;

        var input = Application.Input;
        if (input.KeyWentDown(KeyCode.Return))
            Send();
        else if (input.KeyWentDown(KeyCode.Up) && _history.Count > 0)
            Recall((_cursor == -1 ? _history.Count : _cursor) - 1);
        else if (input.KeyWentDown(KeyCode.Down) && _cursor != -1)
            Recall(_cursor + 1);
    }

    public void SetSendText(string text) => _line?.Text = text;

    public void SetAndSendCommand(string text)
    {
        SetSendText(text);
        Send();
    }

    /// <summary>The list outlives the window, so rows added earlier are kept.</summary>
    private static void AddRows(string text)
    {
        if (!text.AsSpan().ContainsAny('\r', '\n'))
            return;

        var table = new csv.Table();
        table.InitFromString(text);
        for (var row = 0; row < table.Count; row++)
        {
            var word = "doc_" + table.Select(row, "id");
            if (DebugCommandConfig.GetCommandInfo(word) == null)
                DebugCommandConfig.COMMAND_LIST.Add(new CommandInfo(
                    word, table.Select(row, "name"), DebugCommandConfig.OnDefaultCommandProcessor, null, true, table.Select(row, "doc_command")));
        }
    }

    private IEnumerator Load()
    {
        var handle = new AssetResource();
        yield return MainGame.HeartBehavior!.StartRoutine(ResourceLoader.Instance!.load_asset(TablePath, typeof(TextAsset), handle));
        if (handle.asset is TextAsset table)
            AddRows(table.Text);
        handle.destroy();
        if (!panel.IsAlive())
            yield break;

        _line = panel.Part<InputField>("InputField");
        _line.Text = "";
        panel.OnClick("BtnSend", Send);
        var template = panel.Part("ScrollView/Viewport/Content/ItemTemplate");
        template.SetActive(false);
        foreach (var entry in DebugCommandConfig.COMMAND_LIST.Where(entry => entry.show))
            AddButton(template, entry);
    }

    private void AddButton(SceneObject template, CommandInfo entry)
    {
        var button = EngineObject.Clone(template, template.Transform.Parent);
        button.Name = entry.commandStr;
        button.SetActive(true);
        button.Part<Label>("Content").Text = entry.commandDesc;
        button.GetComponent<Button>()?.Clicked.Add(entry.commandStr switch
        {
            UnitRow => () => DebugWindow.Instance?.ShowRoleAttrPanel(),
            ExperienceRow => () => DebugWindow.Instance?.ShowPlayerAttrPanel(),
            _ => () => SetSendText(entry.GetCommandStr()),
        });
    }

    private void Recall(int index)
    {
        _cursor = Math.Clamp(index, 0, _history.Count - 1);
        SetSendText(_history[_cursor]);
    }

    private void Send()
    {
        Log.Info("HAS RUN OOOL");
        if (_line?.Text.Trim() is not { Length: > 0 } text)
            return;

        // A line of several commands goes to the default entry as a whole.
        var pieces = text.Contains('$') ? [text] : text.Split('&');
        var arguments = pieces[1..];
        if (DebugCommandConfig.GetCommandInfo(pieces[0]) is not { } entry)
        {
            entry = DebugCommandConfig.GetCommandInfo(DebugCommandConfig.Default)!;
            entry.defaultCommand = text;
        }

        entry.action?.Invoke(entry, arguments);
        (_line.Text, _cursor) = ("", -1);
        _history.Add(text);
        GameDebug.LogRed("发送GM命令" + text + (arguments.Length > 0 ? "参数&" + string.Join('&', arguments) : ""));
    }
}
