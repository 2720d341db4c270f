using Hearth;
using Loom.Runtime;
using static Tessel.Collider;

namespace zr.Dungeon;

/// <summary>Activates start nodes of the level's graph when the right actor walks into its volume or out of it.</summary>
[ScriptVisible]
public class ColliderObjectBehaviour : Behaviour
{
    public int Id;

    /// <summary>Ids of start nodes; 0 for no event.</summary>
    public uint EnterId, ExitId;

    public ETypeLifeTime LifeTime;

    /// <summary>Level node of the person who triggers the volume; 0 for the local player.</summary>
    public uint TriggerNpcId;

    public void OnColliderEnter() => SetOff(EnterId);

    public void OnColliderExit() => SetOff(ExitId);

    /// <summary>Whether a collider belongs to the actor that triggers the volume. Of the player, only the body counts, not what it carries.</summary>
    public bool CheckTrigger(Collider? other)
    {
        if (other?.SceneObject is not { } body || ActorHelper.GetActorComp(body)?.BindActor is not { } actor)
            return false;
        if (TriggerNpcId != 0)
            return body.Layer == Layers.Npc && actor is NpcPlayer npc && npc.NodeId == TriggerNpcId;

        var isBody = Game.Instance.GetLocalPlayer() is not { } player || body == player.GetModelParent();
        return body.Layer == Layers.Player && isBody && actor is Player && actor.UID == Game.Instance.LocalPlayerID;
    }

    protected override void OnCreated() => SceneObject.Layer = Layers.IgnoreRaycast;

    protected override void OnTriggerEntered(Collider other)
    {
        if (CheckTrigger(other))
            OnColliderEnter();
    }

    protected override void OnTriggerLeft(Collider other)
    {
        if (CheckTrigger(other))
            OnColliderExit();
    }

    private void SetOff(uint startNode)
    {
        var volumes = ColliderObjectManager.Instance;
        if (startNode != 0)
        {
            LoomManager.Instance.ActiveLevelNode(startNode);
            if (LifeTime == ETypeLifeTime.ONCE)
                volumes.RemoveColliderObject(Id);
        }

        volumes.TriggerColliderObject(Id);
    }
}
