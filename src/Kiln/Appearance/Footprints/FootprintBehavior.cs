/*
 * Shows pooled effects at a model's ZHANHUN_LINK node, one for walking and one for standing, each
 * through its own HeldEffect. SetFootprintId checks the rows, records the id and has
 * LoadSceneEffect load the walking effect; LoadStandEffect loads the standing one and removes the
 * walking one. Both loaders are coroutines, and an effect is attached only in the callback given
 * to Fill. Clear undoes all of this and also runs when the behavior ends.
 */
using System.Collections;
using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Keeps an effect under a figure's feet.</summary>
[ScriptVisible]
public class FootprintBehavior(Actor owner) : IActorBehavior(owner)
{
    private const string ContainerName = "ZhanZhunContainer";

    private readonly HeldEffect _walking = new(ContainerName);

    /// <summary>The effect for a standing figure.</summary>
    private readonly HeldEffect _standing = new(ContainerName);

    /// <summary>
    /// Set before the load begins, so CheckHadFootprint is already true while the effect loads and
    /// stays true if the load fails; 0 means no footprint.
    /// </summary>
    private uint _id;

    private SceneObject? Model => mOwner?.mAvatarCtrl?.GetModel();

    /// <summary>The container on the model, which may be left from an earlier owner.</summary>
    private SceneObject? ContainerOnModel =>
        CommonTool.FindChildInHierarchy(Model?.Transform, AvatarCtrl.ZHANHUN_LINK)?.Find(ContainerName)?.SceneObject;

    public bool CheckHadFootprint() => _id != 0;

    /// <param name="footprintId">Needs a row in the footprints and in the avatar parts; 0 removes the effect.</param>
    public IEnumerator SetFootprintId(uint footprintId)
    {
        if (footprintId == 0)
        {
            Clear();
            ModelNodes.ClearTrails(Model);
            yield break;
        }
        // The same id is skipped only while its effect is held. After LoadStandEffect has removed
        // the walking effect, for example, the same id loads it again.
        if (footprintId == _id && _walking.Slot.Object is not null)
            yield break;
        if (DBFootprint.GetFootprintItem(footprintId) is not { } row || DBAvatarPart.GetAvatarPartData(footprintId) is null
            || mOwner?.Trans is null)
            yield break;

        _id = footprintId;
        if (row.SuitablePath(true) is { Length: > 0 } path)
            yield return LoadSceneEffect(path);
    }

    public IEnumerator LoadSceneEffect(string path)
    {
        if (Model is not { } model)
            yield break;
        // Empties the slot but keeps the container, which Hold then uses again for the new effect.
        ClearSceneEffect(false);
        if (FindLink(model) is not { } link)
            yield break;
        yield return _walking.Slot.Fill(path, ObjCachePoolType.SFX, effect =>
        {
            _walking.Hold(effect, link, shown: true);
            // Restarts the effect's particles and trails at their new place.
            ModelNodes.ClearTrails(effect);
            effect.SetActive(false);
            effect.SetActive(true);
        });
    }

    /// <summary>Loads the version for a standing figure, hidden until <see cref="SetFootprintActive"/>.</summary>
    public IEnumerator LoadStandEffect(string path)
    {
        if (Model is not { } model)
            yield break;
        RemoveStandEffect();
        if (FindLink(model) is not { } link)
            yield break;
        // Comes after the link check, so on a model without the link the walking effect stays.
        ClearSceneEffect(true);
        yield return _standing.Slot.Fill(path, ObjCachePoolType.SFX, effect =>
        {
            ModelNodes.ClearTrails(effect);
            _standing.Hold(effect, link, shown: false);
            var avatar = mOwner!.mAvatarCtrl;
            avatar?.SetRenderLayer(effect, avatar.GetModelParent()?.Layer ?? Layers.Default, ignoreMatReplace: false, castShadow: false);
        });
    }

    public void SetFootprintActive(bool value)
    {
        // The lookup on the model also reaches a container that neither field holds. If it finds
        // one of the first two again, that one just gets the same value twice.
        foreach (var container in (ReadOnlySpan<SceneObject?>)[_standing.Container, _walking.Container, ContainerOnModel])
        {
            container?.SetActive(value);
            if (value)
                ModelNodes.ClearTrails(container);
        }
    }

    public void SetStandEulerAngles(Vector3 angles) => _standing.Container?.Transform.LocalEulerAngles = angles;

    public void ClearSceneEffect(bool needClearContainer)
    {
        if (needClearContainer)
            _walking.Remove();
        else
            _walking.Slot.Empty();
    }

    public void RemoveStandEffect() => _standing.Remove();

    public void Clear()
    {
        _id = 0;
        RemoveStandEffect();
        ClearSceneEffect(true);
        // The own containers are destroyed by now, so this reaches one that was left on the model.
        EngineObject.DestroyNow(ContainerOnModel);
    }

    public override void UnInitBehaviors()
    {
        // Runs before the base method because Clear finds the model through mOwner.
        Clear();
        base.UnInitBehaviors();
    }

    /// <summary>
    /// Returns null and logs an error if the model lacks the node; both loaders then end without
    /// loading.
    /// </summary>
    private static Transform? FindLink(SceneObject model)
    {
        var link = CommonTool.FindChildInHierarchy(model.Transform, AvatarCtrl.ZHANHUN_LINK);
        if (link is null)
            GameDebug.LogError($"not found {AvatarCtrl.ZHANHUN_LINK} point on {model.Name}");
        return link;
    }
}
