using System.Numerics;
using Hearth;

/// <summary>What the clips of a cut-scene request from the game.</summary>
public interface ITimelinePlayableEmployee
{
    /// <summary>Moves the player on the server, too.</summary>
    void SetLocalPlayerPosition(Vector3 pos);

    void SetLocalPlayerRotation(Quaternion rotation);

    void SetLocalPlayerVisible(bool visible);

    /// <summary>Dresses a model as the player looks after a class transfer.</summary>
    void ChangeTransferAvatar(SceneObject? actorModel);

    /// <summary>Puts the cut-scene's mercenary under an object and plays the given state once.</summary>
    void MolingCommonModelShow(SceneObject? modelParent, string animName);
}
