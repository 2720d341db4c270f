using Hearth;

namespace zr;

/// <summary>Remembers the local player's selected target, and shows or hides the names of the old and the new one.</summary>
[ScriptVisible]
public class LockTargetManager : Singleton<LockTargetManager>
{
    private ActorComp? _selected;

    public LockTargetManager() => ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SELECTACTOR_CHANGE, OnSelectActorChange);

    /// <summary>The last target selected, even after the selection was dropped.</summary>
    public Actor? SelectActor => _selected.IsAlive() ? _selected.BindActor : null;

    public void Reset() => _selected = null;

    private void OnSelectActorChange(CEventBaseArgs? args)
    {
        if (SelectActor is { IsShowBossBubble: false } old && old.IsMonster() && !old.IsGuardedNpc())
            old.ShowTextName(false);
        if (args?.arg is not ActorComp chosen)
            return;
        _selected = chosen;
        if (SelectActor is { } actor && (actor.IsShowBossBubble || !actor.IsBoss()))
            actor.ShowTextName(true);
    }
}
