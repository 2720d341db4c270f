/*
 * Keeps the lock icons of widgets grouped by system id and redraws them as systems open and close.
 * Creating the singleton subscribes it to the client events, so no event reaches it before then. A
 * bind event files the icon and draws it at once; an open or close event redraws the icons of that
 * system from what SysConfigManager answers.
 */
using Hearth;
using zr.ui;

namespace zr;

/// <summary>Shows locks on widgets while their systems are closed.</summary>
[ScriptVisible]
public class LockIconDataMgr : Singleton<LockIconDataMgr>
{
    private readonly Dictionary<uint, List<LockIcon>> _locks = [];

    public LockIconDataMgr()
    {
        var events = ClientEventMgr.Instance;
        events.SubscribeClientEvent(ClientEvent.CE_LOCK_ICON_BIND, OnBind);
        events.SubscribeClientEvent(ClientEvent.CE_LOCK_ICON_UNBIND, OnUnBind);
        events.SubscribeClientEvent(ClientEvent.CE_SYS_OPEN_NOTIFY, OnSystemOpen);
        events.SubscribeClientEvent(ClientEvent.CE_SYS_CLOSE, OnSystemClose);
    }

    /// <summary>Forgets all locks. Each is bound again when it is next enabled.</summary>
    public void Reset() => _locks.Clear();

    /// <summary>Tells the player why the system is closed.</summary>
    public void HandleLockIcon(uint systemId) => SysConfigManager.Instance.CheckSysHasOpened(systemId, true);

    public void BindLockIcon(uint systemId, LockIcon icon)
    {
        var icons = _locks.GetOrNew(systemId);
        if (!icons.Contains(icon))
            icons.Add(icon);
    }

    public void UnBindLockIcon(uint systemId, LockIcon icon) => _locks.GetOrNew(systemId).Remove(icon);

    public void FreshBySystemId(uint systemId)
    {
        // Walks over a copy, so an icon that binds or unbinds during the redraw cannot break the
        // loop; a system without icons gives an empty one.
        foreach (var icon in _locks.GetValueOrDefault(systemId)?.ToArray() ?? [])
            FreshLockIcon(icon);
    }

    public void FreshLockIcon(LockIcon? icon)
    {
        // A destroyed icon can still be listed, and id 0 stands for no system.
        if (!icon.IsAlive() || icon.SystemId == 0)
            return;
        var isOpen = SysConfigManager.Instance.CheckSysHasOpened(icon.SystemId);
        SceneObjectHelper.SetActive(icon.RealObj, !isOpen);
        if (!icon.TargetImage.IsAlive())
            return;
        // USE_COLOR tints the picture; any other model greys it through a component that is found
        // or added once and then kept on the icon.
        if (icon.Model == LockIcon.State.USE_COLOR)
            icon.TargetImage.Color = isOpen ? Color.White : icon.ExpectColor;
        else
            (icon.GreyComponent ??= icon.TargetImage.SceneObject.GetOrAddComponent<GreyMaterialComponent>()).IsGrey = !isOpen;
    }

    public void OnBind(CEventBaseArgs? args)
    {
        if (args?.arg is not LockIcon { SystemId: not 0 } icon)
            return;
        BindLockIcon(icon.SystemId, icon);
        FreshLockIcon(icon);
    }

    public void OnUnBind(CEventBaseArgs? args)
    {
        if (args?.arg is LockIcon { SystemId: not 0 } icon)
            UnBindLockIcon(icon.SystemId, icon);
    }

    public void OnSystemOpen(CEventBaseArgs? args) => FreshBySystemId(args.AsId());

    public void OnSystemClose(CEventBaseArgs? args)
    {
        // Unlike the open event, which carries an id, the close event carries the system's row.
        if (args?.arg is DBSysConfig.SysConfig system)
            FreshBySystemId(system.Id);
    }
}
