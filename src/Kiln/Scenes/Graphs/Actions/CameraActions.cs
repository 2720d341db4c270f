using System.Numerics;
using Hearth;
using zr;

namespace Loom.Runtime;

/// <summary>Stops the player and moves the camera to a place and back. The graph does not wait for it.</summary>
public class CameraForthBackAction : IAction
{
    public Vector3 TargetPos;

    /// <summary>In degrees; used only with <see cref="UseRotate"/>.</summary>
    public Vector3 TargetRotateAngles;

    public bool UseRotate;

    /// <summary>Seconds for each way, and for the stay.</summary>
    public float MoveTime, StayTime;

    protected override void Run()
    {
        if (Game.Instance.CameraControl is not { } rig)
            return;

        Game.Instance.GetLocalPlayer()?.Stop();
        rig.CameraForthBack(TargetPos, UseRotate ? Rotations.FromEuler(TargetRotateAngles) : rig.Transform.Rotation, MoveTime, StayTime);
    }
}

/// <summary>Sets the camera's field of view.</summary>
public class SetCameraFOVAction : IAction
{
    public float FOV;

    protected override void Run() => Game.Instance.CameraControl?.FOV = FOV;
}

/// <summary>Sets how far behind the player the camera rig stays.</summary>
public class SetCameraFollowDistanceAction : IAction
{
    public float followDistance;

    protected override void Run() => Game.Instance.CameraControl?.FollowDistance = followDistance;
}

/// <summary>Switches on the trigger of a virtual camera until a task is finished.</summary>
public class OpenVirtualCameraTriggerAction : IAction
{
    public string? TriggerNodeName;
    public uint TaskId;

    protected override void Run()
    {
        if (TriggerNodeName != null)
            ClientEventMgr.Fire(ClientEvent.CE_OPEN_VIRTUAL_CAMERA_TRIGGER, new CEventObjectArgs([TriggerNodeName, TaskId]));
    }
}
