using Hearth;
using Kiln;

namespace zr;

/// <summary>Runs a developer's command: "c:" and "x:" words on the server, known words here, all others in the scripts.</summary>
/// <remarks>Does nothing unless the developer tools are on. The words are in one file for each topic.</remarks>
[ScriptVisible]
public static partial class DebugCommand
{
    private const uint FirstSoundId = 1, FirstBuffId = 1100;

    /// <summary>No word matches two rules.</summary>
    private static readonly CommandRule[] _rules =
    [
        .. ConsoleRules(), .. PlayerRules(), .. ActorRules(), .. ProgressRules(), .. WindowRules(), .. NoticeRules(),
        .. SceneRules(), .. CameraRules(), .. ServerListRules(), .. SoundRules(), .. SystemRules(),
    ];

    /// <summary>Kept for the scripts.</summary>
    public static bool mTestRide;

    /// <summary>The sound that "play_xihun" started.</summary>
    public static uint xihun_sound_id = FirstSoundId;

    /// <summary>Buff whose tip "fightingtip" shows.</summary>
    [ScriptHidden]
    public static uint buffID = FirstBuffId;

    static DebugCommand() => Singletons.Register(() => (mTestRide, xihun_sound_id, buffID) = (false, FirstSoundId, FirstBuffId));

    public static bool OnProcessCmd(DebugUI.Command cmd)
    {
        if (!Const.IsDevelopmentBuild)
            return false;

        var console = MainGame.DebugUI;
        var isOnline = Game.Instance.IsNetMode();
        if (ServerCommand.HasPrefix(cmd.main, ServerCommand.Prefix))
        {
            if (isOnline)
            {
                SendGMCommandForDebugUI(cmd);
                return true;
            }

            console?.PushLog("非联网模式无法发送聊天");
            console?.PushLog(cmd.main.ToLowerInvariant());
            return true;
        }

        if (isOnline && ServerCommand.HasPrefix(cmd.main, ServerCommand.OtherPrefix))
            SendGMCommandThroughMajorConnect(cmd);
        return ToProcessCommand(cmd.main, cmd.paramArray, console);
    }

    /// <summary>Runs one word here or in the scripts. Throws if a parameter is missing or malformed.</summary>
    /// <returns>Also false if the scripts have handled the word.</returns>
    public static bool ToProcessCommand(string main, List<string>? paramArray, DebugUI? debugUI)
    {
        if (!Const.IsDevelopmentBuild)
            return false;

        paramArray ??= [];
        var word = main.ToLowerInvariant();
        var ending = Array.Find(_rules, rule => rule.Matches(word))?.Apply(paramArray, debugUI) ?? CommandEnding.GoesOn;
        if (ending == CommandEnding.GoesOn)
            LuaScriptMgr.Instance.CallLuaFunction("LuaProcessDebugCommand", main, paramArray);
        return ending == CommandEnding.Handled;
    }

    /// <summary>Sends only the word, which contains the server's arguments.</summary>
    public static void SendGMCommandForDebugUI(DebugUI.Command cmd) => ServerCommand.Send(ServerCommand.TextOf(cmd.main));

    /// <inheritdoc cref="SendGMCommandForDebugUI"/>
    public static void SendGMCommandThroughMajorConnect(DebugUI.Command cmd) => SendGMCommandForDebugUI(cmd);

    private static CommandRule[] ConsoleRules() =>
    [
        new("h", Help),
        new("help", Help),
        new("clear", call => call.Console?.Clear()),
        new("aoinum", call => call.Console?.DrawActorCount ^= true) { Ending = CommandEnding.GoesOn },
        new("p", _ => TestUnit.DisplayDebugDraw ^= true),
        new("hide_debug_ui", _ => MainGame.HideDebugUI()),
        new("hide_ui", HideInterface),
        new("hide_ui_and_hook", call =>
        {
            HideInterface(call);
            InstanceManager.Instance.SetOnHook(true);
        }),
        new("log_msg", _ => Game.Instance.PackRecorder.EnableLogFile = true) { Ending = CommandEnding.GoesOn },
        new("copy", call => TextHelper.CopyTextToClipboard(call[0])) { Needs = 1, Ending = CommandEnding.GoesOn },
        new("test_lua", call => LuaTestMgr.Instance.Run(call[0])),

        // Known, but without an effect.
        new("save_call", _ => { }),
        new("fast_sys_open", _ => { }),
        new("play_movie", call => _ = call[0]) { IsPrefix = true },
    ];

    private static void Help(CommandCall call)
    {
        call.Print("常用GM指令如下:");
        call.Print("monster [type_id] [num] : 创建n个怪物");
        call.Print("playerai : 开启/关闭玩家ai");
    }

    private static void HideInterface(CommandCall call)
    {
        MainGame.HideDebugUI();
        ui.wui.UIManager.Instance.ClearUI(false);
    }
}
