using Hearth;

namespace zr.ui.wui;

/// <summary>A part of a window whose steps are functions of a script module.</summary>
[ScriptVisible]
public class UILuaBehaviour : IUIBehaviour
{
    private readonly ScriptModule _module;

    public UILuaBehaviour(UIBaseWindow window, string module)
    {
        Window = window;
        mLuaScript = module;
        _module = new ScriptModule(module);
        _module.Introduce(this);
    }

    public string mLuaScript { get; }

    /// <summary>The table that the module returned.</summary>
    public LuaTable? mLuaTable => _module.Table;

    public bool CallLuaFunc(string funcName) => _module.Call(funcName);

    public bool CallLuaFunc<T>(string funcName, T arg) => _module.Call(funcName, arg);

    public override void InitBehaviour()
    {
        _module.Call("InitBehaviour");
        base.InitBehaviour();
    }

    public override void DestroyBehaviour()
    {
        _module.End("DestroyBehaviour");
        base.DestroyBehaviour();
    }

    public override void EnableBehaviour(bool isEnable)
    {
        base.EnableBehaviour(isEnable);
        _module.Call("EnableBehaviour", isEnable);
    }

    /// <summary>Called by the window's scripts.</summary>
    public void ResetBehaviour(object?[]? param) => _module.Call("ResetBehaviour", [param]);
}
