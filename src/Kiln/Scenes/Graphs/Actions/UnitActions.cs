using Net;
using zr;

namespace Loom.Runtime;

/// <summary>Creates a person of the level, who may enter with an animation. Fails if the person cannot be created.</summary>
public class NpcCreateAction : IAction
{
    private const string Idle = "idle";

    public uint NpcId;
    public string? CreateAnim;

    public override NodeStatus Execute()
    {
        if ((NpcManager.Instance.GetNpcByNpcId(NpcId) ?? Create()) is not { } npc)
            return NodeStatus.FAIL;

        npc.ShouldNotBeCull = true;
        if (string.IsNullOrEmpty(CreateAnim))
            return NodeStatus.SUCCESS;

        npc.Play(CreateAnim);
        if (npc.AnimationCtrl != null)
            IdleAfterwards(npc);
        else
            npc.OnModelChangedCallBack = () => IdleAfterwards(npc);
        return NodeStatus.SUCCESS;
    }

    private static void IdleAfterwards(Actor npc) => npc.AnimationCtrl?.mPlayEndAction = () => npc.Play(Idle);

    private NpcPlayer? Create()
    {
        if (Tessel.DataManager.Instance.Data.GetNode<Tessel.NPC>((int)NpcId) is not { } node)
            return null;

        var id = NpcManager.Instance.CreateNPC(node, null);
        ActorManager.Instance?.UpdateUnitCache(true);
        return ActorManager.Instance?.GetActor(id) as NpcPlayer;
    }
}

/// <summary>Removes a person from the scene for good for this role.</summary>
public class RemoveNpcAction : IAction
{
    public int RemovedNpcId;

    protected override void Run()
    {
        if (NpcHelper.RemovedNpcByAction(RemovedNpcId))
            return;

        NpcManager.Instance.DestroyNpc(NpcManager.Instance.GetNpcByNpcId((uint)RemovedNpcId));
        CustomDataMgr.Instance.AddSceneObjectData(CustomDataType.SceneRemovedNpcs, RemovedNpcId, true);
    }
}

/// <summary>Makes a person act as if the player had come near.</summary>
public class TriggerNpcTouchAction : IAction
{
    public int TriggeredNpcId;

    protected override void Run() => NpcManager.Instance.GetNpcByNpcId((uint)TriggeredNpcId)?.EnterTouchArea();
}

/// <summary>Requests the monsters of a level node from the server.</summary>
public class SendSpawnMonsterMessageAction : IAction
{
    public uint id;

    protected override void Run() => NetClient.CrossClient.Send(new C2SNwarClientSpawnMon { id = id });
}
