using Hearth;
using zr.ui.wui;
using static zr.DBAvatarPart;

namespace zr;

/// <summary>Puts a model in place, hands it to another actor, and returns it to its pool.</summary>
public partial class AvatarCtrl
{
    private const string PlaceholderName = "Actor";

    private static readonly BODY_PART[] _meshParts = [BODY_PART.BODY, BODY_PART.FACE, BODY_PART.HAIR, BODY_PART.WEAPON];

    private Transform? _skeleton;

    /// <summary>True for a model taken over from another actor: the current look does not say what is attached to it.</summary>
    private bool _extrasAreUnknown;

    /// <summary>Replaces the model with an empty object.</summary>
    public void InitEmptyModelImpl()
    {
        if (_parent.IsAlive())
            SetModelImpl(new SceneObject(PlaceholderName, _parent.Transform));
    }

    /// <summary>Releases a model that another actor has taken over.</summary>
    public void ReSetModelSceneObjectEmpty()
    {
        DestroySprings();
        _model = null;
        InitEmptyModelImpl();
    }

    /// <summary>Takes over a finished model. The next load keeps its body and puts on the rest of the look.</summary>
    public void SetNewModel(SceneObject? model, AvatarProperty? property)
    {
        if (LiveOwner is not { } owner || !model.IsAlive())
            return;
        SetModelImpl(model);
        ModelIsLoading = false;
        ModelIsLoaded = true;
        if (property is not null)
        {
            _pendingLook = property.Clone();
            _currentLook = new AvatarProperty { BodyId = property.BodyId };
            _extrasAreUnknown = true;
        }
        owner.OnResLoaded();
    }

    public void SetModelImpl(SceneObject? model)
    {
        if (!model.IsAlive() || model == _model || !_parent.IsAlive())
            return;
        ModelNodes.Pin(model, _parent.Transform);
        ResetModelFashionPartShow(model);
        // Objects attached to the placeholder in the meantime move to the model.
        if (GetModel() is { Name: PlaceholderName } placeholder)
            ModelHelper.TransferChildrenNode(model.Transform, placeholder.Transform);
        DestroyModel();

        _model = model;
        _skeleton = UIHelper.FindChild(model, SKELETON)?.Transform ?? _skeleton;
        SetLayer(OwnLayers);
        FindCompanionLinks(model);
        mOwner?.OnModelChanged();
        FireOwnerEvent(Actor.ActorEvent.AVATAR_CHANGE);
    }

    public void ResetModelFashionPartShow(SceneObject model)
    {
        foreach (var part in _meshParts)
            CommonTool.FindChildInHierarchy(model.Transform, GetPartLinkName(part))?.SceneObject.SetActive(true);
    }

    /// <summary>Returns the model and everything attached to it to their pools.</summary>
    public void DestroyModel()
    {
        RemoveFootPrintEffect();
        RemoveSuitEffect();
        RemoveShiftPlane();
        RemoveLinkParts();
        RemoveSkinEffect();
        if (_model is null)
            return;

        DestroySprings();
        if (_model.IsAlive())
            ReleaseModel(_model);
        _model = null;
        ModelIsLoaded = false;
    }

    /// <summary>Pools a dressed model under the ids of its meshes, for the next actor with the same ones.</summary>
    public void RecycleDynamicAvatar()
    {
        if (!_model.IsAlive() || _currentLook is null)
            return;
        if (_currentLook.Meshes == default)
        {
            GameDebug.LogError($"recylce an sceneobject{_objectIndex}  error");
            CommonTool.DestroyObjectImmediate(_model);
        }
        else if (_model.GetComponent<PoolSceneObject>() is { } marker)
        {
            AvatarKey.Change(marker, AvatarKey.Of(_currentLook));
            ObjCachePoolMgr.Instance?.RecycleTemplate(_model, GetModelCachePoolType(), marker.key);
        }
        else
        {
            GameDebug.LogError("Can not find PoolSceneObject in " + _model.Name);
            CommonTool.DestroyObjectImmediate(_model);
        }
    }

    /// <summary>Gives the model to another actor, with its current look and any pending one.</summary>
    internal void HandModelTo(AvatarCtrl taker)
    {
        mOwner?.m_MatEffectCtrl?.ClearMat();
        taker.SetNewModel(_model, _currentLook);
        if (_pendingLook is { } coming)
            taker.SetAvatarProperty(coming, coming.Pair, false);

        // Hats and the like stay on the model until the taker's first load hangs them on again.
        (taker._wing, _wing) = (_wing, taker._wing);
        (taker._headwear, _headwear) = (_headwear, taker._headwear);
        (taker._suitEffects, _suitEffects) = (_suitEffects, taker._suitEffects);
        ReSetModelSceneObjectEmpty();
    }

    private void ReleaseModel(SceneObject model)
    {
        DestroyShadows(model);
        model.GetComponent<AnimationController>()?.DropActions();
        var isReal = model.Name is not (ParentName or PlaceholderName);
        if (isReal && _currentLook is not null)
        {
            RecycleDynamicAvatar();
            _currentLook = null;
        }
        else if (isReal && !string.IsNullOrEmpty(_loadedTemplate))
        {
            ObjCachePoolMgr.Instance?.RecycleTemplate(model, GetModelCachePoolType(), _loadedTemplate);
            _loadedTemplate = null;
        }
        else if (isReal && model.GetComponent<PoolSceneObject>() is { } halfDressed)
        {
            // The marker's key lists the meshes that the model has received so far.
            ObjCachePoolMgr.Instance?.RecycleTemplate(model, halfDressed.poolType, halfDressed.key);
        }
        else
        {
            CommonTool.DestroyObjectImmediate(model);
        }
    }
}
