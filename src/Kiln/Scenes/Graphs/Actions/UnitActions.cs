using Net;
using zr;

namespace Loom.Runtime;

/// <summary>Brings a person of the level, who may enter with an animation. It fails when the person cannot be made.</summary>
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

/// <summary>Takes a person out of the scene for the role's whole life.</summary>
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

/// <summary>Has a person act as if the player had come near.</summary>
public class TriggerNpcTouchAction : IAction
{
    public int TriggeredNpcId;

    protected override void Run() => NpcManager.Instance.GetNpcByNpcId((uint)TriggeredNpcId)?.EnterTouchArea();
}

/// <summary>Asks the server for the monsters of a level node.</summary>
public class SendSpawnMonsterMessageAction : IAction
{
    public uint id;

    protected override void Run() => NetClient.CrossClient.Send(new C2SNwarClientSpawnMon { id = id });
}
