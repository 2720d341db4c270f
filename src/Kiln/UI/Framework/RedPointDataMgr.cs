using System.Globalization;
using Hearth;

namespace zr;

/// <summary>Lights the red points that show where something waits: one above others is lit while any of those is.</summary>
[ScriptVisible]
public class RedPointDataMgr : Singleton<RedPointDataMgr>
{
    /// <summary>What was last asked for, whether it could be shown or not.</summary>
    private readonly Dictionary<uint, bool> _requests = [];

    public RedPointDataMgr()
    {
        var events = ClientEventMgr.Instance;
        events.SubscribeClientEvent(ClientEvent.CE_NEW_REDPOINT_SHOW, args => OnRequest(args, true));
        events.SubscribeClientEvent(ClientEvent.CE_NEW_REDPOINT_DISAPPEAR, args => OnRequest(args, false));
        events.SubscribeClientEvent(ClientEvent.CE_NEW_REDPOINT_BIND, args => OnWidget(args, OnRegisterRedPoint));
        events.SubscribeClientEvent(ClientEvent.CE_NEW_REDPOINT_UNBIND, args => OnWidget(args, OnUnbindRedPoint));
    }

    private static DBRedPoint? Table => DBManager.Instance.GetDB<DBRedPoint>();

    /// <summary>Switches a point that has none below it.</summary>
    public void EnableRedPoint(uint id, bool enable)
    {
        if (_requests.TryGetValue(id, out var last) && last == enable)
            return;
        _requests[id] = enable;
        ClientEventMgr.Instance.FireEvent(
            enable ? ClientEvent.CE_NEW_REDPOINT_SHOW : ClientEvent.CE_NEW_REDPOINT_DISAPPEAR,
            new CEventBaseArgs(id.ToString(CultureInfo.InvariantCulture)));
    }

    /// <summary>Refuses points that follow from others.</summary>
    public void SetRedPointVisible_out(uint id, bool visible)
    {
        if (Table?.GetRedPointItem(id) is not { } point)
            return;
        if (point.ChildIds is { Count: > 0 })
            GameDebug.LogError("不允许直接设定非叶子节点 red_point_id = " + id);
        else
            SetRedPointVisible_inner(id, visible);
    }

    /// <summary>A point of a system that is not open stays as it is.</summary>
    public void SetRedPointVisible_inner(uint id, bool visible)
    {
        if (Table?.GetRedPointItem(id) is not { } point || point.IsVisible == visible || IsClosed(point.sysId))
            return;
        point.IsVisible = visible;
        CommonTool.SetActive(point.obj, visible);
        foreach (var parent in point.ParentIds ?? [])
            RefreshRedPointVisible(parent);
    }

    /// <summary>Works out a point from those below it.</summary>
    public void RefreshRedPointVisible(uint id)
    {
        if (Table is not { } table || table.GetRedPointItem(id)?.ChildIds is not { } children)
            return;
        SetRedPointVisible_inner(id, children.Exists(child => table.GetRedPointItem(child) is { IsVisible: true }));
    }

    public bool GetRedPointVisible(uint id) => Table?.GetRedPointItem(id)?.IsVisible ?? false;

    /// <summary>The object shows the point from now on.</summary>
    public void OnRegisterRedPoint(uint id, SceneObject? obj)
    {
        if (!obj.IsAlive() || Table?.GetRedPointItem(id) is not { } point)
            return;
        point.obj = obj;
        CommonTool.SetActive(obj, point.IsVisible);
    }

    public void OnUnbindRedPoint(uint id, SceneObject? obj)
    {
        if (Table?.GetRedPointItem(id) is { } point && point.obj == obj)
            point.obj = null;
    }

    /// <summary>Puts a red point on an object.</summary>
    public void BindRedPoint(SceneObject go, uint pointKey, float deltaX, float deltaY, float scale)
    {
        var widget = go.GetOrAddComponent<ui.RedPoint>();
        widget.DeltaX = deltaX;
        widget.DeltaY = deltaY;
        widget.Scale = scale;
        widget.PointKey = pointKey;
    }

    public void ResetSize(SceneObject? go)
    {
        if (go?.Transform.Rect is { } rect)
            rect.SizeDelta = ui.wui.UIManager.Instance.UICache.RedPointSize;
    }

    /// <summary>Puts all out; objects stay bound.</summary>
    public void Reset()
    {
        _requests.Clear();
        Table?.ClearData();
    }

    private static bool IsClosed(uint system) =>
        system != 0 && DBSysConfig.Instance?.GetConfigById(system) is not null && !SysConfigManager.Instance.CheckSysHasOpened(system);

    private void OnRequest(CEventBaseArgs? args, bool visible)
    {
        if (args?.arg is string text && uint.TryParse(text, CultureInfo.InvariantCulture, out var id))
            SetRedPointVisible_out(id, visible);
    }

    private static void OnWidget(CEventBaseArgs? args, Action<uint, SceneObject?> action)
    {
        if (args?.arg is ui.RedPoint { PointKey: not 0 } widget)
            action(widget.PointKey, widget.RedPointObj);
    }
}
