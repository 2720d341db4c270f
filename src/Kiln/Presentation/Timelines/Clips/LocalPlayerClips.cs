using System.Numerics;
using Hearth;

/// <summary>Moves the local player to a place. The server can refuse the move and put him back.</summary>
public class SetLocalPlayerPosPlayableAsset : ClipAsset
{
    [Stored] public Vector3 Pos;

    public override ClipBehaviour CreateBehaviour(SceneObject owner, IReferenceResolver references) =>
        new SetLocalPlayerPosPlayableBehaviour { Pos = Pos };
}

/// <inheritdoc cref="SetLocalPlayerPosPlayableAsset"/>
public class SetLocalPlayerPosPlayableBehaviour : ClipBehaviour
{
    public Vector3 Pos;

    public override void OnStarted() => AssemblyBridge.Instance.TimelinePlayableEmployee?.SetLocalPlayerPosition(Pos);
}

/// <summary>Turns the local player.</summary>
public class SetLocalPlayerRotationPlayableAsset : ClipAsset
{
    [Stored] public Quaternion Rotation = Quaternion.Identity;

    public override ClipBehaviour CreateBehaviour(SceneObject owner, IReferenceResolver references) =>
        new SetLocalPlayerRotationPlayableBehaviour { Rotation = Rotation };
}

/// <inheritdoc cref="SetLocalPlayerRotationPlayableAsset"/>
public class SetLocalPlayerRotationPlayableBehaviour : ClipBehaviour
{
    public Quaternion Rotation;

    public override void OnStarted() => AssemblyBridge.Instance.TimelinePlayableEmployee?.SetLocalPlayerRotation(Rotation);
}

/// <summary>Shows or hides the local player; the end of the cut-scene does not undo it.</summary>
public class SetLocalPlayerVisiblePlayableAsset : ClipAsset
{
    [Stored] public bool Vislble;

    public override ClipBehaviour CreateBehaviour(SceneObject owner, IReferenceResolver references) =>
        new SetLocalPlayerVisiblePlayableBehaviour { Vislble = Vislble };
}

/// <inheritdoc cref="SetLocalPlayerVisiblePlayableAsset"/>
public class SetLocalPlayerVisiblePlayableBehaviour : ClipBehaviour
{
    public bool Vislble;

    public override void OnStarted() => AssemblyBridge.Instance.TimelinePlayableEmployee?.SetLocalPlayerVisible(Vislble);
}
