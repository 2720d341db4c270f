using zr;

namespace Loom.Runtime;

/// <summary>Requests a move to another instance.</summary>
public class JumpToSceneAction : IAction
{
    public uint SceneId;

    protected override void Run() => SceneHelp.JumpToScene(SceneId);
}

/// <summary>Requests a move to a transfer point of another instance.</summary>
public class TransferAction : IAction
{
    public uint InstanceId;
    public uint PosId;

    protected override void Run() => SceneHelp.JumpToScene(InstanceId, transferPosId: PosId);
}

/// <summary>Loads an instance's scene in advance.</summary>
public class PreloadSceneAction : IAction
{
    public uint Id;

    protected override void Run() => SceneHelp.PreloadScene(Id);
}

/// <summary>Makes the scripts show a picture and then enter another instance.</summary>
public class ShowTexAndJumpScene : IAction
{
    public uint AuctionID;
    public uint SceneId;

    protected override void Run() =>
        ClientEventMgr.Fire(ClientEvent.CE_SHOW_TEX_AND_JUMP_SCENE, new CEventEventParamArgs([AuctionID, SceneId]));
}

/// <summary>Stores whether the role has yet to make its first scene change on an automatic walk.</summary>
public class SetIsFirstNavigatingJumpToSceneAction : IAction
{
    public bool isFirst = true;

    protected override void Run() => TargetPathManager.Instance.SetIsFirstNavigatingJumpToScene(isFirst);
}
