using Hearth;

namespace zr.ui.wui;

/// <summary>A window whose steps are functions of a script module.</summary>
[ScriptVisible]
public class UILuaBaseWindow : UIBaseWindow
{
    private readonly ScriptModule _module;

    /// <summary>The functions that the game calls if the module has them.</summary>
    public static IReadOnlyList<string> Functions { get; } = ["ctor", "InitUI", "ResetUI", "HideUI", "UnInitUI", "Destroy", "Escape", "Close"];

    public UILuaBaseWindow(string winName, string module) : base(winName)
    {
        mLuaScript = module;
        _module = new ScriptModule(module);
        _module.Introduce(this);
    }

    public string mLuaScript { get; }

    /// <summary>The table that the module returned.</summary>
    public LuaTable? mLuaTable => _module.Table;

    public static bool IsLuaScriptExist(string wndName) =>
        LuaScriptMgr.Instance.IsLuaScriptExist(UIHelper.ModuleName(UIHelper.GetLuaWindowPath(wndName), wndName));

    public bool CallLuaFunc(string funcName) => _module.Call(funcName);

    public bool CallLuaFunc<T>(string funcName, T arg) => _module.Call(funcName, arg);

    public override void InitUI()
    {
        base.InitUI();
        _module.Call("InitUI");
    }

    public override void ResetUI()
    {
        base.ResetUI();
        _module.Call("ResetUI");
    }

    public override void HideUI()
    {
        base.HideUI();
        _module.Call("HideUI");
    }

    public override void UnInitUI()
    {
        base.UnInitUI();
        _module.End("UnInitUI", "Destroy");
    }

    /// <summary>A module with a function "Escape" decides by itself what the key does.</summary>
    public override bool TakeEscape() => base.TakeEscape() || _module.Call("Escape");

    /// <summary>Also notifies the script if the window is already closed.</summary>
    public override void Close()
    {
        base.Close();
        _module.Call("Close");
    }
}
