/*
 * Draws the overlay around the console: panels for the selected actor and the playing guide step,
 * status lines, and the memory snapshot buttons. OnGui stores the current Gui in _gui before it
 * calls these methods, so they work only inside a drawing pass. Positions are plain screen pixels,
 * except for the snapshot buttons, which go through Scale. Both Describe overloads build their
 * text in the shared _panelText, so one must have returned its string before the other begins.
 */
using System.Text;
using Hearth;
using Kiln;
using zr;

// What the console shows besides its log, most of it with a switch of its own.
public partial class DebugUI
{
    private const string Rule = "------------------------------- ";

    private static readonly GuiStyle _panelStyle = new(DebugColors.Yellow, TextAnchor.UpperLeft, 18);

    private readonly StringBuilder _panelText = new();
    private string _notice = "";

    /// <summary>
    /// All are false by default; until one is set, only the memory line and a notice that is not
    /// empty are drawn.
    /// </summary>
    public bool DrawPing, DrawActorCount, DrawTouchCount, DrawSelectActorInfo, DrawGuideInfo, DrawSnapshotUI;

    /// <summary>A line that stays on the screen until it is emptied.</summary>
    public string NotifyMsg
    {
        // Null is stored as an empty string, because DrawStatusLines reads the length without a
        // null test.
        set => _notice = value ?? "";
    }

    private void DrawSelectedActor()
    {
        // The pattern also fails without a local player or without a selection, so nothing is
        // drawn then.
        if (!DrawSelectActorInfo || Game.Instance.GetLocalPlayer() is not LocalPlayer { CurSelectActor: { } actor })
            return;

        var height = Application.Screen.Height;
        _gui.Box(new Rect(0, 0, 300, height), Describe(actor), _panelStyle);
        // Starts at x = 300, where the first panel ends, and is left out if the attributes are
        // null or empty.
        if (actor.ActorAttribute.Attribute is { Count: > 0 } attributes)
            _gui.Box(new Rect(300, 0, 350, height), Describe(attributes), _panelStyle);
    }

    private string Describe(Actor actor)
    {
        _panelText.Clear().AppendLine($"角色名: {actor.Name}").AppendLine($"当前生命: {actor.CurLife}")
            .AppendLine($"角色ID: {actor.ActorId}").AppendLine($"角色类型: {actor.UnitType}");
        // An actor without a buff controller gets just the four lines above; one with an empty
        // buff list still gets the heading.
        if (actor.BuffCtrl is not { } buffs)
            return _panelText.ToString();

        _panelText.AppendLine("当前的Buff列表: ").AppendLine(Rule);
        foreach (var (id, buff) in buffs.AllBuffs)
        {
            _panelText.AppendLine($"buff Id: {id}").AppendLine($"buff 剩余时间: {buff.RemainTime}")
                .AppendLine($"buff 名称: {buff.OwnBuffInfo.name}").AppendLine($"buff 描述: {buff.OwnBuffInfo.des}").AppendLine(Rule);
        }

        return _panelText.ToString();
    }

    private string Describe(ActorAttribute attributes)
    {
        _panelText.Clear().AppendLine("属性:(只能拿服务端有同步下来的数据) ").AppendLine(Rule);
        // An attribute that is not a DefaultActorAttribute has an empty name here, but its id and
        // value are still listed.
        foreach (var attribute in attributes.Values)
            _panelText.AppendLine($"{(attribute as DefaultActorAttribute)?.OrigName}({attribute.Id}) -- 值:{attribute.Value}");
        return _panelText.ToString();
    }

    private void DrawGuide()
    {
        if (DrawGuideInfo && GuideManager.Instance.PlayingGuideStep is { IsFinished: false } step)
            _gui.Box(new Rect(0, 0, 300, 300), $"当前引导Id ：{step.GuideId}\n当前引导步骤 : {step.StepId}", _panelStyle);
    }

    private void DrawStatusLines()
    {
        // The delay is multiplied by 1000 and cut, not rounded: 0.0456 becomes 45 ms. The three
        // switched lines have fixed heights, so hiding one does not move the others.
        if (DrawPing)
            DrawAtRightEdge(50, $"Ping: {(int)(PingTime.Instance.DelayTime * 1000)} ms", DebugColors.Green);
        if (DrawActorCount)
        {
            var (players, culling) = (ActorManager.Instance?.PlayerSet.Count ?? 0, CullManager.Instance);
            DrawAtRightEdge(90, $"Player - Total Num: {players} Show Num: {culling.VisibleActorNum}/{culling.ActorNum}", DebugColors.Yellow);
        }

        if (DrawTouchCount)
            DrawAtRightEdge(130, $"Touch Count: {Application.Input.Touches.Count}", DebugColors.Yellow);

        // Drawn without a switch; shows 0Kb while there is no Lua state.
        var memory = $"Lua Memory: {LuaScriptMgr.Instance.Lua?.Memroy ?? 0}Kb";
        _gui.Label(new Rect(10, Application.Screen.Height - 40, 200, 20), memory, new GuiStyle(Color.White));
        if (_notice.Length > 0)
            _gui.Label(new Rect(20, 50, 200, 22), _notice, new GuiStyle(DebugColors.Green));
    }

    /// <summary>
    /// The label begins 100 pixels from the right edge and is 80 wide, which leaves a margin of 20.
    /// </summary>
    private void DrawAtRightEdge(int y, string text, Color color) =>
        _gui.Label(new Rect(Application.Screen.Width - 100, y, 80, 22), text, new GuiStyle(color, TextAnchor.MiddleRight));

    private void DrawSnapshotButtons()
    {
        if (!DrawSnapshotUI)
            return;

        // On a screen higher than the layout, scaling would push the buttons over its edge.
        var height = Math.Min(Application.Screen.Height, std_h);
        // With std_h = 768 and a screen 1536 high, y is 768 - 100 = 668, which Scale doubles to
        // 1336. Starting from 1536 would give 2872, far below the screen.
        if (_gui.Button(Scale(new Rect(10, height - 100, 120, 20)), "SnapshotPointA"))
            LuaScriptMgr.Instance.CallLuaFunction("MemorySnapShotStart");
        if (_gui.Button(Scale(new Rect(10, height - 60, 120, 20)), "SnapshotPointB"))
            LuaScriptMgr.Instance.CallLuaFunction("MemorySnapShotEnd");
    }
}
