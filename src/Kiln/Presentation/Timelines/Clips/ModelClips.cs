/*
 * Each asset here holds stored settings, and its CreateBehaviour copies them, with the scene
 * object it has looked up, into a behaviour that does its work in OnStarted.
 * PlayAnimationPlayableBehaviour drives an Animator itself, while the other two hand their model
 * to the TimelinePlayableEmployee of AssemblyBridge and do nothing if there is none. A missing or
 * destroyed object makes a clip pass without effect and without a log entry.
 */
using Hearth;

/// <summary>Plays a state on a model of the cut-scene, which is looked up when the clip starts.</summary>
public class PlayAnimationPlayableAsset : ClipAsset
{
    /// <summary>Path below the director's object.</summary>
    [Stored] public string ParentSceneObjectName = "";

    /// <summary>
    /// Path below the parent, searched only when the clip starts, so a model put there after the
    /// behaviour was created is still found.
    /// </summary>
    [Stored] public string SceneObjectName = "";
    [Stored] public string AnimationName = "";
    [Stored] public bool IsCrossFade;

    /// <summary>
    /// Only the parent is resolved here; a path that leads nowhere leaves it null, which OnStarted
    /// tolerates.
    /// </summary>
    public override ClipBehaviour CreateBehaviour(SceneObject owner, IReferenceResolver references) => new PlayAnimationPlayableBehaviour
    {
        Parent = owner.Transform.Find(ParentSceneObjectName)?.SceneObject,
        SceneObjectName = SceneObjectName,
        AnimationName = AnimationName,
        IsCrossFade = IsCrossFade,
    };
}

/// <inheritdoc cref="PlayAnimationPlayableAsset"/>
public class PlayAnimationPlayableBehaviour : ClipBehaviour
{
    private const float FadeSeconds = 1;

    public SceneObject? Parent;
    public string SceneObjectName = "";
    public string AnimationName = "";
    public bool IsCrossFade;

    public override void OnStarted()
    {
        // The parent may have been destroyed since creation, and the child or its Animator may be
        // missing; each case ends the clip quietly.
        if (!Parent.IsAlive() || Parent.Transform.Find(SceneObjectName)?.GetComponent<Animator>() is not { } animator)
            return;
        if (IsCrossFade)
            animator.CrossFade(AnimationName, FadeSeconds);
        else
            animator.Play(AnimationName);
    }
}

/// <summary>Shows the mercenary chosen by the scripts.</summary>
public class MolingCommonShowAsset : ClipAsset
{
    [Stored] public string AnimName = "pet_show";

    /// <summary>Reference name, resolved by the director.</summary>
    [Stored] public string ModelParentRef = "";

    public override ClipBehaviour CreateBehaviour(SceneObject owner, IReferenceResolver references) =>
        new MolingCommonShowBehaviour { ModelParent = references.Resolve(ModelParentRef), AnimName = AnimName };
}

/// <inheritdoc cref="MolingCommonShowAsset"/>
public class MolingCommonShowBehaviour : ClipBehaviour
{
    public SceneObject? ModelParent;
    public string AnimName = "";

    public override void OnStarted()
    {
        // The model's parent was resolved when the behaviour was created and may be gone by now.
        if (ModelParent.IsAlive())
            AssemblyBridge.Instance.TimelinePlayableEmployee?.MolingCommonModelShow(ModelParent, AnimName);
    }
}

/// <summary>Dresses the model "role_after" as the player looks after a class transfer.</summary>
public class ChangeTransferAvatarPlayableAsset : ClipAsset
{
    public override ClipBehaviour CreateBehaviour(SceneObject owner, IReferenceResolver references) =>
        new ChangeTransferAvatarPlayableBehaviour { ActorModel = UICommonTools.FindChild(owner, "role_after") };
}

/// <inheritdoc cref="ChangeTransferAvatarPlayableAsset"/>
public class ChangeTransferAvatarPlayableBehaviour : ClipBehaviour
{
    public SceneObject? ActorModel;

    public override void OnStarted()
    {
        if (ActorModel.IsAlive())
            AssemblyBridge.Instance.TimelinePlayableEmployee?.ChangeTransferAvatar(ActorModel);
    }
}
