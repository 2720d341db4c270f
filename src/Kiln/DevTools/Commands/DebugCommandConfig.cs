using Kiln;
using zr;
using CommandInfo = zr.debug.CommandPanel.CommandInfo;

/// <summary>The entries of the debug window's command panel, and how a line of that panel is run.</summary>
/// <remarks>In such a line, "&amp;" separates a word and its arguments, and "$" separates commands.</remarks>
public static class DebugCommandConfig
{
    /// <summary>The entry for every line that matches no other one.</summary>
    internal const string Default = "default";

    private static List<CommandInfo>? _commands;

    static DebugCommandConfig() => Singletons.Register(() => _commands = null);

    /// <summary>The panel adds the rows of its table.</summary>
    public static List<CommandInfo> COMMAND_LIST => _commands ??=
    [
        new(Default, "默认命令", OnDefaultCommandProcessor, show: false),
        new("doc_command", "表格配置命令处理", OnDefaultCommandProcessor, show: false),
        new("#weak", "弱化剩一血", OnCCommandProcessor),
        new("#add_goods", "添加物品", OnCCommandProcessor, "100001&1"),
        new("#lv", "添加等级", OnCCommandProcessor, "70"),
        new("#rich", "变身土豪", OnCCommandProcessor),
        new("#e_new", "添加装备", OnCCommandProcessor, "1000906&8"),
        new("diaobao", "一键变强", OnOneKeyPower),
    ];

    public static CommandInfo? GetCommandInfo(string command) => COMMAND_LIST.Find(entry => entry.commandStr == command);

    public static void OnDefaultCommandProcessor(CommandInfo entry, string[] args) => ToParseDefaultCommand(entry.defaultCommand, args);

    public static void OnCCommandProcessor(CommandInfo entry, string[] args) => ServerCommand.Send(entry.commandStr, args);

    public static void OnOneKeyPower(CommandInfo entry, string[] args)
    {
        foreach (var command in (string[])["#lv&70", "#rich", "#e_new&10000905&8", "#e_new&10000906&8"])
            ToProcessOnCCommand(command);
    }

    /// <param name="args">Not used: the text contains its arguments.</param>
    public static void ToParseDefaultCommand(string commandStr, string[] args)
    {
        foreach (var command in commandStr.Split('$'))
        {
            var pieces = command.Split('&');
            ToProcessDefaultCommand(pieces[0], pieces[1..]);
        }
    }

    /// <summary>Words for the server are dropped when there is no connection.</summary>
    public static void ToProcessDefaultCommand(string commandStr, string[] args)
    {
        var isOnline = Game.Instance.IsNetMode();
        if (ServerCommand.HasPrefix(commandStr, ServerCommand.Prefix))
        {
            if (isOnline)
                SendCCommandConnect(commandStr, args);
        }
        else if (ServerCommand.HasPrefix(commandStr, ServerCommand.OtherPrefix))
        {
            if (isOnline)
                SendGMCommandThroughMajorConnect(commandStr, args);
        }
        else
        {
            DebugCommand.ToProcessCommand(commandStr, [.. args], MainGame.DebugUI);
        }
    }

    /// <summary>Sends the word in lower case and the arguments unchanged.</summary>
    public static void SendCCommandConnect(string commandStr, string[] args) => ServerCommand.Send(ServerCommand.TextOf(commandStr), args);

    /// <inheritdoc cref="SendCCommandConnect"/>
    public static void SendGMCommandThroughMajorConnect(string cmd, string[] args) => SendCCommandConnect(cmd, args);

    public static void ToProcessOnCCommand(string command) => ServerCommand.Send(command);
}
