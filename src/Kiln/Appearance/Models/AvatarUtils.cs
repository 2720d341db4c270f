/*
 * Dresses a bare model from an AvatarProperty, without an Actor. ChangeModel runs its steps as
 * coroutines, one after another. For meshes and the wing, a step picks an id, lets RowOrDefault
 * turn it into a row that can be used, and loads that row's resource; suit effects come from
 * SuitEffects instead. Loading takes time in which the model may be destroyed, so the callbacks
 * check it again before they attach anything. ReplaceSkinnedMesh stands apart from this path and
 * works at once on renderers that are already loaded.
 */
using System.Collections;
using System.Numerics;
using Hearth;
using static zr.DBAvatarPart;

namespace zr;

/// <summary>Dresses a player's figure that belongs to no actor, as in cut-scenes. What it attaches is destroyed with the model.</summary>
[ScriptVisible]
public static class AvatarUtils
{
    /// <summary>Puts on the four meshes, the wing and the suit effects; if a step fails, the others continue.</summary>
    public static IEnumerator ChangeModel(SceneObject? model, AvatarProperty? ap, bool isLocalPlayer, bool isHighAvatarRes)
    {
        if (ap is null)
            yield break;
        yield return ChangePart(model, ap, BODY_PART.BODY, isLocalPlayer, isHighAvatarRes);
        yield return ChangePart(model, ap, BODY_PART.WEAPON, isLocalPlayer, isHighAvatarRes);
        yield return SetLinkPart(model, ap, BODY_PART.WING, isLocalPlayer, isHighAvatarRes);
        yield return ChangePart(model, ap, BODY_PART.FACE, isLocalPlayer, isHighAvatarRes);
        yield return ChangePart(model, ap, BODY_PART.HAIR, isLocalPlayer, isHighAvatarRes);
        yield return SetSuitEffect(model, ap, isLocalPlayer);
    }

    public static IEnumerator ChangePart(SceneObject? model, AvatarProperty ap, BODY_PART part, bool isLocalPlayer, bool isHighAvatarRes)
    {
        // A fashion id other than 0 hides the normal one: with BodyId 12, a FashionBodyId of 30
        // gives 30 and a FashionBodyId of 0 gives 12. Face and hair have no fashion id.
        var (name, id) = part switch
        {
            BODY_PART.BODY => (AvatarCtrl.BODY_NAME, ap.FashionBodyId != 0 ? ap.FashionBodyId : ap.BodyId),
            BODY_PART.WEAPON => (AvatarCtrl.WEAPON_NAME, ap.FashionWeaponId != 0 ? ap.FashionWeaponId : ap.WeaponId),
            BODY_PART.FACE => (AvatarCtrl.FACE_NAME, ap.FaceId),
            BODY_PART.HAIR => (AvatarCtrl.HAIR_NAME, ap.HairId),
            _ => ("", 0u),
        };
        // The order matters: a model without this part ends the step before RowOrDefault can log
        // errors about a row that nobody needs.
        if (!model.IsAlive() || ModelNodes.FindPart(model, name) is null || RowOrDefault(id, part, ap, isLocalPlayer) is not { } row)
            yield break;
        // The model is passed as a function so that it is checked when the function is called, not
        // now; a model destroyed in the meantime gives null.
        yield return PartSwap.Load(row.SuitablePath(isLocalPlayer, isHighAvatarRes), name, () => model.IsAlive() ? model : null,
            swap => swap.Apply());
    }

    /// <summary>Attaches the wing, the only link part that these figures show.</summary>
    public static IEnumerator SetLinkPart(SceneObject? model, AvatarProperty ap, BODY_PART part, bool isLocalPlayer, bool isHighAvatarRes)
    {
        // A wing id of 0 means no wing and must end here, before RowOrDefault could put a default
        // wing in its place.
        if (part != BODY_PART.WING || !model.IsAlive() || ap.FashionWingId == 0 || ModelNodes.FindPart(model, AvatarCtrl.MOUNT_POINT_WING) is null
            || RowOrDefault(ap.FashionWingId, part, ap, isLocalPlayer) is not { } row)
            yield break;

        var path = row.SuitablePath(isLocalPlayer, isHighAvatarRes);
        var slot = new PooledSlot();
        yield return slot.Fill(path, ObjCachePoolType.ACTOR, wing =>
        {
            // Looks up the mount point again, since the model may have changed or been destroyed
            // during the load. If either is gone, the slot gives up the wing, which would
            // otherwise stay without a parent.
            if (!model.IsAlive() || ModelNodes.FindPart(model, AvatarCtrl.MOUNT_POINT_WING) is not { } link)
            {
                slot.Empty();
                return;
            }
            wing.Transform.SetParent(link);
            // Set after the parent, so that zero and identity mean exactly the place and rotation
            // of the mount point.
            wing.Transform.LocalPosition = Vector3.Zero;
            wing.Transform.LocalRotation = Quaternion.Identity;
            wing.SetLayerOfTree(model.Layer);
        }, () => GameDebug.LogError($"the res {path} does not exist"));
    }

    public static IEnumerator SetSuitEffect(SceneObject? model, AvatarProperty ap, bool isLocalPlayer)
    {
        // Only the local player above the low graphic level gets model_id; the local player on
        // Low, like all other players, gets low_model_id.
        var isFine = isLocalPlayer && QualitySetting.GraphicLevel != QualitySetting.Low;
        // ToArray copies the ids before the first load, so a change to the list between two loads
        // does not disturb the loop. No list counts as an empty one.
        foreach (var bind in (ap.SuitEffectIds?.ToArray() ?? []).SelectMany(id => SuitEffects.BindsOf(id, ap, lightWeaponId: 0)))
        {
            if (!model.IsAlive())
                yield break;
            // A null from Locate does not match the pattern, so that bind is skipped and the loop
            // goes on with the next.
            if (SuitEffects.Locate(bind, isFine ? bind.model_id : bind.low_model_id, model) is var (path, node))
                yield return LoadSuitEffect(model, path, node);
        }
    }

    /// <summary>Gives a renderer the mesh and materials of another, on the model's own bones with the same names.</summary>
    /// <remarks>Changes nothing if the model lacks any of the bones.</remarks>
    public static void ReplaceSkinnedMesh(Transform?[]? oldBones, SceneObject model, SkinnedRenderer? oldRenderer, SkinnedRenderer? newRenderer)
    {
        if (oldBones is null || !oldRenderer.IsAlive() || !newRenderer.IsAlive())
            return;

        // Follows the bone order of the new renderer, because a skinned mesh refers to its bones
        // by index. If the new renderer lists Hip and Spine, and the old bones hold them at 3 and
        // 0, the result is old bone 3, then old bone 0.
        var bones = new Transform?[newRenderer.Bones.Length];
        for (var i = 0; i < bones.Length; i++)
        {
            if (newRenderer.Bones[i] is not { } wanted)
            {
                GameDebug.LogError("new_mesh_bones is invalid");
                // Leaves null at this index, so the bones after it keep their positions. Unlike a
                // missing name, this does not stop the replacement.
                continue;
            }
            // The old bones come first; the search through the whole model finds bones that the
            // old renderer did not use.
            bones[i] = FindBone(oldBones, wanted.Name) ?? CommonTool.FindChildInHierarchy(model.Transform, wanted.Name);
            if (bones[i] is null)
            {
                GameDebug.LogError($"old_bones do not have a bone named {wanted.Name} when change skinned mesh,make sure they use the same bones, "
                    + $"change from {oldRenderer.Transform.Parent?.Name} to {newRenderer.Transform.Parent?.Name}");
                return;
            }
        }
        // Reached only when the loop is through, so a missing bone leaves the old look whole. Mesh
        // and bones must change together, since the indices in the mesh count on this array.
        oldRenderer.SharedMesh = newRenderer.SharedMesh;
        oldRenderer.Bones = bones;
        oldRenderer.SharedMaterials = newRenderer.SharedMaterials;
    }

    /// <summary>
    /// The first live bone with exactly this name wins. Null or destroyed entries are logged and
    /// passed over.
    /// </summary>
    private static Transform? FindBone(Transform?[] bones, string name)
    {
        foreach (var bone in bones)
        {
            if (!bone.IsAlive())
                GameDebug.LogError("old_bones is invalid");
            else if (bone.Name == name)
                return bone;
        }
        return null;
    }

    private static IEnumerator LoadSuitEffect(SceneObject model, string path, Transform node)
    {
        var slot = new PooledSlot();
        return slot.Fill(path, ObjCachePoolType.SFX, effect =>
        {
            if (model.IsAlive())
                SuitEffects.Hang(effect, node, model.Layer);
            else
                slot.Empty();
        }, () => SuitEffects.LogMissing(path));
    }

    /// <summary>The part's row, or the default one if it is unknown or not downloaded; null after an error.</summary>
    private static Data? RowOrDefault(uint id, BODY_PART part, AvatarProperty look, bool isLocalPlayer)
    {
        // A negative patchId means that the row needs no download: -1 is used at once, while 5 is
        // used only if patch 5 is downloaded. Otherwise the default row is looked up.
        var row = GetAvatarPartData(id);
        if (row is null)
            GameDebug.LogError($"avatar_part did not relevant data, id = {id}, use default avatar");
        else if (row.patchId < 0 || zpatch.ZPatchManager.Instance.IsPatchDownloaded(row.patchId))
            return row;

        if (DefaultsOf(look, isLocalPlayer) is not { } defaults)
        {
            // An unknown row was already logged above, so only the missing patch is reported here.
            if (row is not null)
                GameDebug.LogError($"model resource patch({row.patchId}) not downloaded, get default avatar fail");
            return null;
        }
        var defaultId = part switch
        {
            BODY_PART.BODY => defaults.bodyId,
            BODY_PART.WEAPON => defaults.weaponId,
            BODY_PART.FACE => defaults.faceId,
            BODY_PART.HAIR => defaults.hairId,
            _ => defaults.wingId,
        };
        var defaultRow = GetAvatarPartData(defaultId);
        if (defaultRow is null)
            GameDebug.LogError($"(default) avatar_part did not relevant data, id = {defaultId}");
        return defaultRow;
    }

    /// <summary>
    /// For the local player, vocation and gender come from the player's own attributes and not from
    /// the look; without attributes there are no defaults. Other players use the pair in their
    /// look.
    /// </summary>
    private static DBAvatarDefault.Data? DefaultsOf(AvatarProperty look, bool isLocalPlayer)
    {
        if (!isLocalPlayer)
            return LookBuilder.DefaultsOf(look.Pair);
        return LocalPlayerManager.Instance.LocalActorAttribute is { } own ? LookBuilder.DefaultsOf(new(own.Vocation, own.Gender)) : null;
    }
}
