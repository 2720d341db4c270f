/*
 * Hangs pooled objects on the avatar. ChangeLinkPart sends the plane to SetPlanePet and the parts
 * known to LinkOf to SetLinkPart, which the loading of a look also runs directly for wings and
 * headwear. Both routines empty their slot, check the id and what the object will hang from, then
 * wait for the slot to fill and place the object in the callback. Since emptying comes first, a
 * request that fails a later check still removes the old object. DestroyModel empties these slots
 * before it releases the model.
 */
using System.Collections;
using System.Numerics;
using Hearth;
using zr.ui.wui;
using static zr.DBAvatarPart;

namespace zr;

/// <summary>Whole objects attached to the model's link points: wings, headwear, and the plane of the mecha form.</summary>
public partial class AvatarCtrl
{
    private readonly PooledSlot _mechaWing = new();
    private readonly PooledSlot _plane = new();
    /// <summary>
    /// Not readonly, unlike the two above: HandModelTo swaps this slot and the headwear's with
    /// those of the actor that takes over the model.
    /// </summary>
    private PooledSlot _wing = new();
    private PooledSlot _headwear = new();

    public void ChangeLinkPart(BODY_PART part, uint id)
    {
        if (part == BODY_PART.SHIFT_PLANE)
            StartOnLoader(SetPlanePet(id));
        else if (LinkOf(part) is not null)
            StartOnLoader(SetLinkPart(id, part));
    }

    /// <param name="id">The part to attach; 0 only removes the current one.</param>
    public IEnumerator SetLinkPart(uint id, BODY_PART part)
    {
        if (LinkOf(part) is not var (slot, linkName))
            yield break;
        slot.Empty();
        if (id == 0)
            yield break;
        if (GetAvatarPartData(id) is not { } row)
        {
            GameDebug.LogError($"DBAvatarPart id {id} not found");
            yield break;
        }
        if (GetModel() is not { } model)
            yield break;

        // Checked before loading, so that no object is fetched for a model that lacks the link
        // point.
        if (FindInModel(linkName) is null)
        {
            GameDebug.LogError($"not found {linkName} on {model.Name}");
            yield break;
        }
        yield return slot.Fill(PathOf(row), GetModelCachePoolType(), obj =>
        {
            // The model may have gone or changed while the part was loading.
            if (FindInModel(linkName) is { } link)
                Hang(obj, link, part);
            else
                slot.Empty();
        });
    }

    public IEnumerator SetPlanePet(uint id)
    {
        RemoveShiftPlane();
        // For other kinds of owner the call only takes the plane away.
        if (id == 0 || !IsPlayerOrClientModel)
            yield break;
        if (GetAvatarPartData(id) is not { } row)
        {
            GameDebug.LogError($"plane id {id} not found");
            yield break;
        }
        // The plane is placed from the model's parent, so the parent is required here and not the
        // model, as in SetLinkPart.
        if (GetModelParent() is null)
            yield break;

        yield return _plane.Fill(row.SuitablePath(IsLocalPlayerModel(), false), GetModelCachePoolType(), plane =>
        {
            ResetPlaneObject();
            SetSceneObjectVisible(plane, IsDrawn);
            SetPartEffect(plane, row.part);
        });
    }

    public void RemoveShiftPlane() => _plane.Empty();

    /// <summary>Resets the plane's position, and puts it on the actor's layer.</summary>
    public void ResetPlaneObject()
    {
        // Position comes first: the layer is set through the link node, and the plane hangs under
        // that node only after this call.
        ResetPlanePos();
        SetLayer(UIHelper.FindChild(GetModelParent(), SHIFT_PLANE_NAME), ParentLayer);
    }

    public void ResetPlanePos()
    {
        if (_plane.Object?.Transform is not { } plane || GetModelParent() is not { } root || LiveOwner is null)
            return;
        // Without a link node the plane keeps its parent and rotation, and only its position is
        // set, beside the root.
        if (UIHelper.FindChild(root, SHIFT_PLANE_NAME) is not { } link)
        {
            plane.LocalPosition = FlyActorItem.PlaceBeside(root.Transform);
            return;
        }
        plane.SetParent(link.Transform);
        plane.LocalPosition = Vector3.Zero;
        plane.LocalRotation = Quaternion.Identity;
    }

    /// <summary>
    /// Null means that the part has no link slot, and callers then do nothing. SHIFT_PLANE gives
    /// null too, as SetPlanePet handles it.
    /// </summary>
    private (PooledSlot Slot, string Link)? LinkOf(BODY_PART part) => part switch
    {
        BODY_PART.WING => (_wing, MOUNT_POINT_WING),
        BODY_PART.HEADWEAR => (_headwear, HEADWEAR_LINK),
        BODY_PART.SHIFT_WING => (_mechaWing, SHIFT_WING_NAME),
        _ => null,
    };

    private void Hang(SceneObject obj, Transform link, BODY_PART part)
    {
        ModelNodes.Pin(obj, link);
        // Applied after pinning, so that the object's own ScaleInfo decides the final local scale.
        if (obj.GetComponent<ScaleInfo>() is { } size)
            obj.Transform.LocalScale = size.Scale;
        // A pooled object still has its last wearer's shadows.
        DestroyShadows(obj);
        SetRenderLayer(obj, ParentLayer, ignoreMatReplace: true, castShadow: true);
        SetSceneObjectVisible(obj, IsDrawn);
        SetPartEffect(obj, part);
        FireOwnerEvent(Actor.ActorEvent.AVATAR_CHANGE);
        if (part == BODY_PART.WING)
            DynamicBonesOnWing(GlobalSettings.Instance.SpringsSwing);
    }

    /// <summary>
    /// Leaves out the plane, which DestroyModel removes with a call of its own.
    /// </summary>
    private void RemoveLinkParts()
    {
        _wing.Empty();
        _headwear.Empty();
        _mechaWing.Empty();
    }
}
