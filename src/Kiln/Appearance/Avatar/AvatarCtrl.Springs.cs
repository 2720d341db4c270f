/*
 * Copies the springs, colliders and exclusions of a part's template onto the bones of the model's
 * skeleton, matching them by node name. PutOn calls RebindDynamicBones before it applies the mesh
 * swap, passing the bones of the part being replaced. What is bound there goes into two lists,
 * through which later calls switch the springs or set their weight. Bones can be destroyed in the
 * meantime, so those calls first drop dead entries.
 */
using Hearth;

namespace zr;

/// <summary>Makes hair and ribbons swing: a part's springs are set up on its own bones, and move to the model's bones with its mesh.</summary>
public partial class AvatarCtrl
{
    private readonly List<SpringBone> _springs = [];
    private readonly List<SpringCollider> _springColliders = [];

    /// <param name="part">The template of the new part.</param>
    /// <param name="old_bones">Bones of the replaced part; only these receive colliders.</param>
    public void RebindDynamicBones(SceneObject? part, Transform? old_part, Transform?[]? old_bones)
    {
        if (!_skeleton.IsAlive())
        {
            Log.Error("RebindDynamicBones m_SkeletonTrans==null");
            return;
        }
        foreach (var source in part?.GetComponentsInChildren<SpringBone>() ?? [])
        {
            if (FindBone(source.Root) is not { } root)
                continue;
            // A spring already on this bone is reused and overwritten, so repeated swaps do not
            // stack components on it.
            var spring = root.SceneObject.GetOrAddComponent<SpringBone>();
            spring.Root = root;
            spring.TakeSettingsOf(source);
            spring.ReferenceObject = RebindReference(source, part!);
            spring.Colliders = RebindColliders(source, part!, old_bones ?? []);
            spring.Exclusions = RebindExclusions(source, part!);
            spring.Enabled = GlobalSettings.Instance.SpringsSwing;
            _springs.Add(spring);
        }
    }

    public void DynamicBonesOn(bool flag)
    {
        foreach (var spring in Living(_springs))
            spring.Enabled = flag;
        foreach (var collider in Living(_springColliders))
            collider.Enabled = flag;
        DynamicBonesOnWing(flag);
    }

    /// <summary>Switches the springs of the wings, which have their own bones.</summary>
    public void DynamicBonesOnWing(bool flag)
    {
        // Wing springs are never entered in _springs, so they are looked up on each call, and
        // their colliders are reached through the springs. Without a wing node nothing happens.
        foreach (var spring in FindInModel(MOUNT_POINT_WING)?.GetComponentsInChildren<SpringBone>() ?? [])
        {
            spring.Enabled = flag;
            foreach (var collider in spring.Colliders ?? [])
                collider?.Enabled = flag;
        }
    }

    public void SetDynamicBonesWeight(float w)
    {
        foreach (var spring in Living(_springs))
            spring.Weight = w;
    }

    private static List<T> Living<T>(List<T> components) where T : Component
    {
        // Prunes the field's own list, not a copy; this is finished before the caller's loop
        // starts to enumerate it.
        components.RemoveAll(static component => !component.IsAlive());
        return components;
    }

    private Transform? FindBone(Transform? namesake) => namesake.IsAlive() ? CommonTool.FindChildInHierarchy(_skeleton, namesake.Name) : null;

    private Transform? RebindReference(SpringBone source, SceneObject part)
    {
        var reference = FindBone(source.ReferenceObject);
        // A template spring without a reference object is valid and gives null silently; only a
        // reference whose namesake is missing from the skeleton is logged.
        if (reference is null && source.ReferenceObject.IsAlive())
            GameDebug.LogError($"lost ReferenceObject in {part.Name}: {source.ReferenceObject.Name} of {_skeleton!.Name}");
        return reference;
    }

    private List<SpringColliderBase?> RebindColliders(SpringBone source, SceneObject part, Transform?[] bones)
    {
        var colliders = new List<SpringColliderBase?>();
        foreach (var any in source.Colliders ?? [])
        {
            // Also catches null entries, since a null never matches a type pattern.
            if (any is not SpringCollider from)
            {
                GameDebug.LogError($"lost Colliders in {part.Name}: {source.Name} of {_skeleton!.Name}");
            }
            else if (Array.Find(bones, bone => bone.IsAlive() && bone.Name == from.Name) is { } bone)
            {
                var to = bone.SceneObject.GetOrAddComponent<SpringCollider>();
                (to.Direction, to.Center, to.Bound, to.Radius, to.Height) = (from.Direction, from.Center, from.Bound, from.Radius, from.Height);
                colliders.Add(to);
                _springColliders.Add(to);
            }
        }
        return colliders;
    }

    /// <summary>
    /// Entries that are null or have no namesake are logged and left out, so the result can be
    /// shorter than the source's list.
    /// </summary>
    private List<Transform?> RebindExclusions(SpringBone source, SceneObject part)
    {
        var exclusions = new List<Transform?>();
        foreach (var excluded in source.Exclusions ?? [])
        {
            if (FindBone(excluded) is { } bone)
                exclusions.Add(bone);
            else
                GameDebug.LogError($"lost Exclusions in {part.Name}: {excluded?.Name} of {_skeleton!.Name}");
        }
        return exclusions;
    }

    private void DestroySprings()
    {
        // Removes only the components; the bones that carried them stay.
        _springs.ForEach(EngineObject.DestroyNow);
        _springColliders.ForEach(EngineObject.DestroyNow);
        _springs.Clear();
        _springColliders.Clear();
    }
}
