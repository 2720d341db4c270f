/*
 * Turns pending requests into a finished model, one job per call of LoadAvatarAsync: a template
 * first, then due mecha parts, then a look. A look either dresses a new figure (TakeFigure, Dress)
 * or changes the meshes of the standing one (ChangeMeshes), and ChangeExtras then adds wings,
 * pets, effects and the like. Pending fields are cleared before the work starts, so a request that
 * arrives meanwhile is not lost. The actor can be destroyed during a wait, which is why mIsDestroy
 * is tested again before a loaded model is used.
 */
using System.Collections;
using Hearth;
using KilnEngine;
using static zr.DBAvatarPart;

namespace zr;

/// <summary>Loads the pending look or template. Requests made during a load stay pending for the next one.</summary>
public partial class AvatarCtrl
{
    /// <summary>
    /// A pooled figure without one of these is rejected by Wake. The weapon is not required.
    /// </summary>
    private static readonly string[] _neededParts = [BODY_NAME, FACE_NAME, HAIR_NAME];

    public IEnumerator LoadAsync_public() => LoadAvatarAsync();

    public IEnumerator LoadAvatarAsync()
    {
        // A look that is pending at the same time is left untouched and waits for the next call.
        if (OrNone(_pendingTemplate) is { } template)
        {
            _pendingTemplate = null;
            yield return WhileProcessing(LoadTemplateModel(template));
            yield break;
        }
        // ChangeMechaFashion sets this flag once the base model stands. The parts load in a
        // routine of their own, so this call ends without waiting for them.
        if (_mechaPartsAreDue && IsMechaShift)
        {
            HandleMechaChangePart();
            yield break;
        }

        // Outside the mecha form a leftover flag has no use, and it would dress the next base
        // model too early.
        _mechaPartsAreDue = false;
        var look = _pendingLook;
        _pendingLook = null;
        if (look is not null && look != _currentLook)
            yield return WhileProcessing(LoadLook(look.Clone()));
    }

    /// <summary>Marks the model as busy while the steps run, however they end.</summary>
    private IEnumerator WhileProcessing(IEnumerator steps)
    {
        IsProcessingModel = true;
        try
        {
            yield return steps;
        }
        finally
        {
            IsProcessingModel = false;
            // ChangeExtras clears this too, but a load that stops early does not get that far.
            _loadingLook = null;
        }
    }

    private IEnumerator LoadTemplateModel(string path)
    {
        if (IsMechaShift)
            yield return FetchMechaParts();
        // Read once, so that the model is rented from and returned to the same pool even if the
        // type changes during the wait.
        var pool = GetModelCachePoolType();
        var result = new ObjectWrapper();
        yield return PooledSlot.Rent(path, pool, result);
        if (result.obj is not SceneObject model)
            yield break;
        if (mIsDestroy)
        {
            ObjCachePoolMgr.Instance?.RecycleTemplate(model, pool, path);
            yield break;
        }
        // Must precede the next two assignments. Installing releases the old model, and
        // ReleaseModel picks its pool from _currentLook and _loadedTemplate. With the new path set
        // first, an old template model would be pooled under the new path.
        Install(model);
        _loadedTemplate = path;
        _currentLook = null;
    }

    private IEnumerator LoadLook(AvatarProperty look)
    {
        if (LookBuilder.DefaultsOf(look.Pair) is not { } defaults)
        {
            GameDebug.LogError("[DBAvatarDefault] can't find the vocation " + look.Vocation);
            yield break;
        }

        _loadingLook = look;
        // The current look counts only while its model is alive. After a template load it is null,
        // so the next look with meshes starts from a new figure.
        var standing = _model.IsAlive() ? _currentLook : null;
        if (standing is null && look.Meshes != default)
        {
            var result = new TemplateResource();
            yield return TakeFigure(look, defaults, result);
            // Without a figure the extras are skipped, and the look is not recorded as the current
            // one.
            if (result.obj_ is null)
                yield break;
            yield return Dress(result.obj_, look);
        }
        else if (standing is not null && standing.Meshes != look.Meshes)
        {
            yield return ChangeMeshes(standing, look);
        }
        if (!mIsDestroy)
            yield return ChangeExtras(look);
    }

    /// <summary>Takes a pooled figure that already has the look's meshes, or else the vocation's default one.</summary>
    private IEnumerator TakeFigure(AvatarProperty look, DBAvatarDefault.Data defaults, TemplateResource result)
    {
        var pool = GetModelCachePoolType();
        if (ObjCachePoolMgr.Instance?.LoadFromCache(pool, AvatarKey.Of(look)) is { } pooled)
        {
            result.obj_ = Wake(pooled);
            yield break;
        }

        var name = mOwner?.IsHighDefaultRes() == true ? defaults.default_res_high : defaults.default_res;
        yield return ResourceLoader.Instance?.load_template(ModelNodes.AssetPath(name), result);
        if (result.obj_ is not { } fresh)
            yield break;
        // The figure has no pool marker yet, so it is destroyed and not recycled.
        if (mIsDestroy)
        {
            EngineObject.Destroy(fresh);
            result.obj_ = null;
            yield break;
        }
        // RecycleDynamicAvatar destroys a model that lacks this marker, and Dress compares its key
        // with the look. The key starts as undressed because the figure wears only the default
        // meshes.
        var marker = fresh.AddComponent<PoolSceneObject>();
        (marker.poolType, marker.key) = (pool, AvatarKey.Undressed(look.Vocation));
        fresh.KeptAcrossScenes = true;
    }

    /// <returns>Null if the figure lacks a part; it is then destroyed.</returns>
    private static SceneObject? Wake(SceneObject pooled)
    {
        if (Array.Find(_neededParts, name => CommonTool.FindChildInHierarchy(pooled.Transform, name) is null) is { } missing)
        {
            GameDebug.LogError($"model {pooled.Name} do not have a part named {missing}, please check your resource!");
            EngineObject.Destroy(pooled);
            return null;
        }
        pooled.SetActive(true);
        return pooled;
    }

    /// <summary>Puts the look's parts on a new figure. Unless it wears them already, it is hidden until then.</summary>
    private IEnumerator Dress(SceneObject figure, AvatarProperty look)
    {
        // Install sets the visibility itself, so the figure can be hidden only afterwards.
        Install(figure);
        if (figure.GetComponent<PoolSceneObject>()?.key != AvatarKey.Of(look))
            SetSceneObjectVisible(figure, false);
        yield return ChangePartsAsync(look);
        SetSceneObjectVisible(GetModel(), IsDrawn);
    }

    private void Install(SceneObject model)
    {
        SetModelImpl(model);
        // The model's last wearer may have left it hidden.
        SetSceneObjectVisible(model, IsDrawn);
        PlayLastAnimation();
    }

    private IEnumerator ChangeMeshes(AvatarProperty old, AvatarProperty look)
    {
        // A body of another sex is refused, but the loop below still changes weapon, face and
        // hair. If the old body has no row, the check is passed.
        if (GetAvatarPartData(old.BodyId) is { } body && body.sexType != look.SexType)
            GameDebug.LogError($"change cloth faild, old body vocation {body.vocation}, new vocation {look.Vocation},old bodyId {old.BodyId}");
        else if (old.BodyId != look.BodyId)
            yield return ChangePartAsync(look.BodyId);

        // An old id of 0 means unknown as well as none, so the new part is put on regardless. A
        // model taken over through SetNewModel records only its body: weapon, face and hair are 0,
        // and all three are applied. With 7 before and 7 after, the part is skipped.
        foreach (var (before, after) in new[] { (old.WeaponId, look.WeaponId), (old.FaceId, look.FaceId), (old.HairId, look.HairId) })
        {
            if (before == 0 || before != after)
                yield return ChangePartAsync(after);
        }
    }

    private IEnumerator ChangeExtras(AvatarProperty look)
    {
        // Copied before TakeChoiceOf overwrites the current look; otherwise the comparison would
        // find no differences and load nothing. Null, as after a takeover, makes every extra count
        // as changed.
        var old = _extrasAreUnknown ? null : _currentLook?.Clone();
        _extrasAreUnknown = false;
        (_currentLook ??= new AvatarProperty()).TakeChoiceOf(look);
        _loadingLook = null;
        if (mOwner?.IsLocalPlayer == true)
            ActorManager.Instance?.UpdateLocalPlayerClientModels();

        // The steps are produced lazily: each condition is tested only when the step before it has
        // finished, so it sees the footprint state of that moment.
        foreach (var step in ExtrasThatDiffer(old, look))
        {
            yield return step;
            if (mIsDestroy)
                yield break;
        }
        // ReleaseModel tests this path before the marker's key, so a leftover value could send a
        // half-dressed figure to the wrong pool entry.
        _loadedTemplate = null;
    }

    /// <param name="old">The look to compare with; null loads all extras.</param>
    private IEnumerable<IEnumerator> ExtrasThatDiffer(AvatarProperty? old, AvatarProperty look)
    {
        // With old null the comparison is true even for id 0. SetLinkPart then receives 0 and
        // empties the slot, which clears a wing that came with a taken-over model.
        if (old?.FashionWingId != look.FashionWingId)
            yield return SetLinkPart(look.FashionWingId, BODY_PART.WING);
        if (old?.FashionMagicalPetId != look.FashionMagicalPetId)
            yield return LoadMagicalPet(look.FashionMagicalPetId);
        if (old?.ElfinId != look.ElfinId)
            yield return LoadElfin(look.ElfinId);
        if (old?.GodDoMainId != look.GodDoMainId)
            yield return LoadGodDoMain(look.GodDoMainId);
        if (old is null || SuitEffectsDiffer(old, look))
            yield return SetSuitEffect(look.SuitEffectIds);
        if (old?.IllusoryId != look.IllusoryId)
            yield return LoadIllusory(look.IllusoryId);
        if (old?.FashionFootprintId != look.FashionFootprintId && _showsFootprint && LeavesFootprints && Footprint is { } footprint)
            yield return footprint.SetFootprintId(look.FashionFootprintId);
        if (old?.FashionFootprintCopyId != look.FashionFootprintCopyId && LeavesFootprints && FootprintCopy is { } copy)
            yield return copy.SetFootprintId(look.FashionFootprintCopyId);
        if (old?.HeadwearId != look.HeadwearId)
            yield return SetLinkPart(look.HeadwearId, BODY_PART.HEADWEAR);
    }

    private static bool SuitEffectsDiffer(AvatarProperty old, AvatarProperty look)
    {
        // If just one list is missing, the effects differ; if both are, they do not.
        if (old.SuitEffectIds is not { } before || look.SuitEffectIds is not { } after)
            return old.SuitEffectIds != look.SuitEffectIds;
        // Order does not matter: [3, 8] and [8, 3] count as equal, while [3, 8] and [3] differ by
        // their count.
        return before.Count != after.Count || before.Exists(id => id != 0 && !after.Contains(id));
    }
}
