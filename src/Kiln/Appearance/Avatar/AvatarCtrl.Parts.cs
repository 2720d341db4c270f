using System.Collections;
using Hearth;
using static zr.DBAvatarPart;

namespace zr;

/// <summary>Swaps the meshes of a model's skinned parts. A failure is logged and leaves the part unchanged.</summary>
public partial class AvatarCtrl
{
    /// <summary>The name of a part's node; empty if it is not a skinned part.</summary>
    public static string GetPartLinkName(BODY_PART part) => part switch
    {
        BODY_PART.BODY => BODY_NAME,
        BODY_PART.WEAPON => WEAPON_NAME,
        BODY_PART.FACE => FACE_NAME,
        BODY_PART.HAIR => HAIR_NAME,
        BODY_PART.SHIFT_HEAD => SHIFT_HEAD_NAME,
        BODY_PART.SHIFT_BODY => SHIFT_BODY_NAME,
        BODY_PART.SHIFT_ARMS => SHIFT_ARMYS_NAME,
        _ => "",
    };

    public IEnumerator ChangePartsAsync(AvatarProperty look) => ChangeEach([look.BodyId, look.WeaponId, look.FaceId, look.HairId]);

    public IEnumerator ChangePartAsync(uint id) => ChangeEach([id]);

    /// <summary>Swaps a skinned part. Attaches any other part to its link point, without waiting for it.</summary>
    public IEnumerator ChangePart(uint id)
    {
        if (GetModel() is not { } model)
            yield break;
        if (GetAvatarPartData(id) is not { } row)
        {
            GameDebug.LogError("db: avatar_part, cann't find data " + id);
            yield break;
        }

        var name = GetPartLinkName(row.part);
        if (name.Length == 0)
            ChangeLinkPart(row.part, id);
        else if (ModelNodes.FindPart(model, name) is not null)
            yield return PartSwap.Load(PathOf(row), name, GetModel, swap => PutOn(swap, row.part, id));
    }

    public void ReplaceSkinnedMesh(Transform?[]? oldBones, SceneObject model, SkinnedRenderer? oldRenderer, SkinnedRenderer? newRenderer) =>
        AvatarUtils.ReplaceSkinnedMesh(oldBones, model, oldRenderer, newRenderer);

    private IEnumerator ChangeEach(uint[] ids)
    {
        for (var i = 0; i < ids.Length && !mIsDestroy; i++)
            yield return ChangePart(ids[i]);
    }

    private string PathOf(Data part)
    {
        var isOwn = IsLocalPlayerModel();
        return part.SuitablePath(isOwn, isOwn && mOwner!.IsHighDefaultRes());
    }

    private void PutOn(PartSwap swap, BODY_PART part, uint id)
    {
        FireOwnerEvent(Actor.ActorEvent.AVATAR_CHANGE_BEGIN);
        RebindDynamicBones(swap.Asset, swap.OldPart, swap.OldBones);
        swap.Apply();
        ReplaceEffect(swap.Asset, part);
        AvatarKey.Note(swap.Model.GetComponent<PoolSceneObject>(), part, id);
        FireOwnerEvent(Actor.ActorEvent.AVATAR_CHANGE);
    }
}
