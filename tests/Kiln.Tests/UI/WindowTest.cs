using System.Text;
using Hearth;
using Kiln.Tests.Resources;
using KilnEngine;
using zr;
using zr.ui.wui;

namespace Kiln.Tests.UI;

/// <summary>Gives tests an interface root, and windows written as scripts that note each of their steps.</summary>
public abstract class WindowTest : AssetWorld
{
    protected const string EmptyWindow =
        """{ "layer": "UI", "rect": { "anchor": [0, 0, 1, 1] }, "Canvas": {}, "CanvasScaler": {}, "GraphicRaycaster": {}, "CanvasGroup": {} }""";

    private const string Preset = "Assets/Res/L_UI/Widget/Preset/";

    private const string Root =
        """
        { "zr.ui.wui.UIMainCtrl": {}, "children": [
          { "name": "UICamera", "Camera": { "Orthographic": true } }, { "name": "HudRoot" }, { "name": "NormalRoot" }, { "name": "PopRoot" },
          { "name": "LoadingRoot", "children": [{ "name": "UILoadingWindow", "Canvas": {}, "CanvasGroup": {} }] } ] }
        """;

    /// <summary>A window's module that notes each step, such as "UIPot InitUI". Steps may fail on demand.</summary>
    private const string Module =
        """
        steps, failing = steps or {}, failing or {}
        local module, name = {}, nil
        local function note(step)
          steps[#steps + 1] = name .. " " .. step
          if failing[name] == step then error("broken") end
        end
        function module.ctor(window)
          name, window.UpdateParam = window.mWndName, "knows its module: " .. tostring(window.mLuaTable == module)
          note("ctor")
        end
        for _, step in ipairs { "InitUI", "ResetUI", "HideUI", "UnInitUI", "Close", "Destroy" } do
          module[step] = function() note(step) end
        end
        return module
        """;

    private readonly Dictionary<string, byte[]> _modules = [];
    private readonly DBUIManager _rows = new("data", "data_ui_manager");

    protected WindowTest()
    {
        Const.IsFullApp = true;
        DBManager.Instance.RegisterDB(_rows);
        AddTemplate(Preset + "UIRoot.template", Root);
    }

    protected static UIManager Windows => UIManager.Instance;

    /// <summary>Events about windows opened and closed, and about the main display, in their order.</summary>
    protected List<string> Events { get; } = [];

    /// <summary>Adds a window with its own template. By default it belongs to the head-up display.</summary>
    protected void AddWindow(
        string name, Action<DBUIManager.UIInfo>? row = null, string? template = EmptyWindow, bool isScript = true)
    {
        if (isScript)
            _modules[name + ".lua"] = Encoding.UTF8.GetBytes(Module);
        var info = new DBUIManager.UIInfo { name = name, destroy_delay_time = 10 };
        row?.Invoke(info);
        _rows.mData[name] = info;
        if (template is not null)
            AddTemplate($"{Preset}{name}.template", template);
    }

    /// <summary>Loads the interface root, as the game does at its start.</summary>
    protected void StartWindows()
    {
        Start();
        LuaScriptMgr.Instance.ReloadBytes(ResExtract.Pack(_modules), ResExtract.Pack([]));
        Run(Loader.load_template(Preset + "UIRoot.template", new TemplateResource()));
        StepUntil(() => Windows.MainCtrl.IsAlive());
        Windows.Reset();
        Errors.Clear();
        var events = ClientEventMgr.Instance;
        events.SubscribeClientEvent(ClientEvent.SHOW_WIN, args => Events.Add("shown " + args?.arg));
        events.SubscribeClientEvent(ClientEvent.CLOSE_WIN, args => Events.Add("closed " + args?.arg));
        events.SubscribeClientEvent(ClientEvent.CE_MAINMAP_SWITCH_ANIMATION, args => Events.Add("main display " + args?.arg));
    }

    /// <summary>Runs some frames, in which loads and callbacks finish.</summary>
    protected void Settle(float seconds = 0.1f)
    {
        for (var i = 0; i < 20; i++)
        {
            App.Step(seconds / 20);
            Application.Assets.FinishLoads();
            Utils.TimerManager.GetInstance().Update();
            Windows.Update();
        }
    }

    protected void Show(string name, params object?[] param)
    {
        Windows.ShowWindow(name, param);
        Settle();
    }

    protected void ShowSystem(string name, params object?[] param)
    {
        Windows.ShowSysWindow(name, param);
        Settle();
    }

    /// <summary>Returns the events since the last call.</summary>
    protected string[] TakeEvents()
    {
        var events = Events.ToArray();
        Events.Clear();
        return events;
    }

    /// <summary>Returns the steps of the windows' modules since the last call.</summary>
    protected static string TakeSteps() =>
        (string)LuaScriptMgr.Instance.DoString("local all = table.concat(steps or {}, ', ') steps = {} return all", "test")[0]!;

    /// <summary>From now on, only this step of this window's module fails.</summary>
    protected static void Break(string window, string step) =>
        LuaScriptMgr.Instance.DoString($"failing = {{ {window} = '{step}' }}", "test");
}
