using zr;
using zr.ui.wui;

namespace Loom.Runtime;

/// <summary>Shows a floating tip.</summary>
public class FloatTipsAction : IAction
{
    /// <summary>The key of a constant text.</summary>
    public string? Text;

    protected override void Run() => UINotice.Tip(Text ?? "");
}

/// <summary>Makes the scripts speak an aside.</summary>
public class SpeakAsideAction : IAction
{
    public uint Id;

    protected override void Run() => ClientEventMgr.FireWith(ClientEvent.CE_ENTER_SPEAK_ASIDE_AREA, Id);
}

/// <summary>Opens the window for gathering herbs.</summary>
public class HerbCollectAction : IAction
{
    protected override void Run() => UIManager.Instance.ShowWindow("UIHerbCollectWindow", 1);
}

/// <summary>Opens a system's window.</summary>
public class OpenSysWindowAction : IAction
{
    public string? WinName;

    protected override void Run() => UIManager.Instance.ShowSysWindow(WinName ?? "");
}

/// <summary>Opens the world map at a scene.</summary>
public class OpenWorldMapWindowAction : IAction
{
    public uint SceneId;

    protected override void Run() => UIManager.Instance.ShowSysWindow("UIWorldMapWindow", SceneId);
}

/// <summary>Switches the report of experience gained in auto-fight.</summary>
public class SetIsShowAutoFightingGotExpAction : IAction
{
    public bool IsShow;

    protected override void Run() => InstanceManager.Instance.IsShowAutoFightingGotExp = IsShow;
}
