using System.Globalization;
using Hearth;

namespace zr;

/// <summary>Shows the red points that mark something new: a parent point lights up with any of its children, unless its system is closed.</summary>
[ScriptVisible]
public class RedPointDataMgr : Singleton<RedPointDataMgr>
{
    /// <summary>The last request for each point, whether or not it could be shown.</summary>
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

    /// <summary>Shows or hides a point that has no children.</summary>
    public void EnableRedPoint(uint id, bool enable)
    {
        if (_requests.TryGetValue(id, out var last) && last == enable)
            return;
        _requests[id] = enable;
        ClientEventMgr.FireWith(
            enable ? ClientEvent.CE_NEW_REDPOINT_SHOW : ClientEvent.CE_NEW_REDPOINT_DISAPPEAR, id.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Shows or hides a point on request, but refuses points that depend on others.</summary>
    public void SetRedPointVisible_out(uint id, bool visible)
    {
        if (Table?.GetRedPointItem(id) is not { } point)
            return;
        if (point.ChildIds is { Count: > 0 })
            GameDebug.LogError("不允许直接设定非叶子节点 red_point_id = " + id);
        else
            SetRedPointVisible_inner(id, visible);
    }

    /// <summary>Shows or hides a point, unless its system is closed.</summary>
    public void SetRedPointVisible_inner(uint id, bool visible)
    {
        if (Table?.GetRedPointItem(id) is not { } point || point.IsVisible == visible || IsClosed(point.sysId))
            return;
        point.IsVisible = visible;
        CommonTool.SetActive(point.obj, visible);
        foreach (var parent in point.ParentIds ?? [])
            RefreshRedPointVisible(parent);
    }

    /// <summary>Updates a point from its children.</summary>
    public void RefreshRedPointVisible(uint id)
    {
        if (Table is not { } table || table.GetRedPointItem(id)?.ChildIds is not { } children)
            return;
        SetRedPointVisible_inner(id, children.Exists(child => table.GetRedPointItem(child) is { IsVisible: true }));
    }

    public bool GetRedPointVisible(uint id) => Table?.GetRedPointItem(id)?.IsVisible ?? false;

    /// <summary>Makes an object show the point from now on.</summary>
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

    /// <summary>Adds a red point to an object.</summary>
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

    /// <summary>Hides all points. Objects stay bound to them.</summary>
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
