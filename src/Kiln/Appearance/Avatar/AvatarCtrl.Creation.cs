using System.Collections;
using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Creates the root object and the first model; unloads and reloads the models of people far away.</summary>
public partial class AvatarCtrl
{
    private const string ParentName = "ActorParent";
    private const float CapsuleRadius = 0.66f;
    private const float CapsuleHeight = 2.6f;

    /// <summary>Seconds after which a player is shown on foot if his mount is not there.</summary>
    private const float MountSeconds = 2;

    private bool _isFirstModel = true;

    /// <summary>The template that a reload restores.</summary>
    private string? _unloadedTemplate;

    private bool IsBusy => IsProcessingModel || !string.IsNullOrEmpty(_pendingTemplate) || ModelIsLoading || mIsDestroy;

    public IEnumerator CreateModelFromModleList(
        Vector3 pos, Quaternion rot, Vector3 scale, List<uint>? equipIds, List<uint>? fashionIds, List<uint>? suitEffectIds,
        VocationGenderPair pair, Action<Actor>? cbResLoaded)
    {
        SetAvatarProperty(equipIds, fashionIds, suitEffectIds, pair, false);
        yield return CreateModelFromModleList(pos, rot, scale, cbResLoaded);
    }

    /// <summary>Creates the model for a look already requested.</summary>
    public IEnumerator CreateModelFromModleList(Vector3 pos, Quaternion rot, Vector3 scale, Action<Actor>? cbResLoaded)
    {
        InitEmptyModel(pos, rot, scale, false);
        ModelIsLoading = true;
        yield return FinishCreation(cbResLoaded, withAfterCreate: false);
    }

    public IEnumerator CreateModelFromTemplate(
        string? templateName, Vector3 pos, Quaternion rot, Vector3 scale, Action<Actor>? cbResLoaded, bool hideParent)
    {
        ModelIsLoading = true;
        InitEmptyModel(pos, rot, scale, hideParent);
        if (checkNpcShouldNotBeCull() && !IsInScreenRect())
        {
            _unloadedTemplate = templateName;
            ModelIsLoading = false;
            yield break;
        }
        if (!string.IsNullOrEmpty(templateName))
            ModelTemplate = templateName;
        yield return FinishCreation(cbResLoaded, withAfterCreate: true);
    }

    public void CreateEmptyParentModel(Vector3 pos, Quaternion rot, Vector3 scale, bool hideParent) =>
        InitEmptyModel(pos, rot, scale, hideParent);

    /// <summary>Creates the root object with a placeholder for the model; an existing root keeps its pose.</summary>
    public void InitEmptyModel(Vector3 pos, Quaternion rot, Vector3 scale, bool hideParent)
    {
        if (_parent.IsAlive() || mOwner is null)
            return;
        _parent = new SceneObject(ParentName) { KeptAcrossScenes = true };
        _parent.Transform.SetPose(pos, rot);
        _parent.Transform.LocalScale = scale;

        var capsule = _parent.AddComponent<CapsuleCollider>();
        capsule.Radius = CapsuleRadius;
        capsule.Height = CapsuleHeight;
        capsule.Center = new Vector3(0, CapsuleHeight / 2, 0);
        capsule.IsTrigger = true;
        _parent.AddComponent<ActorComp>().BindActor = mOwner;

        InitEmptyModelImpl();
        mOwner.m_actorScale = scale;
        if (hideParent)
            _parent.Transform.LocalScale = Vector3.Zero;
    }

    /// <summary>Removes the model. <see cref="ReloadModel"/> only restores models from a template.</summary>
    public void UnloadModel()
    {
        if (!ModelIsLoaded || IsBusy)
            return;
        _unloadedTemplate = OrNone(_loadedTemplate) ?? _unloadedTemplate;
        DestroyModel();
        InitEmptyModelImpl();
    }

    /// <summary>Brings the model back. That of a person who is never culled waits until he is in the picture.</summary>
    public void ReloadModel()
    {
        if (ModelIsLoaded || IsBusy)
            return;
        if (!checkNpcShouldNotBeCull() || IsInScreenRect())
            StartOnHeart(ReloadModelCoroutine());
    }

    public IEnumerator ReloadModelCoroutine()
    {
        if (mOwner is null || OrNone(_unloadedTemplate) is not { } template)
            yield break;
        // A creation that postpones the model sets this name again.
        _unloadedTemplate = null;
        yield return RecreateFromTemplate(template, RoleHelp.GetTemplateScale(mOwner.ActorId));
    }

    public bool checkNpcShouldNotBeCull() => mOwner is NpcPlayer { ShouldNotBeCull: true };

    /// <summary>Whether the actor is in the main camera's view, and not too far from the local player.</summary>
    public bool IsInScreenRect()
    {
        if (mOwner is null || GetModelParent() is not { } root || Game.Instance.MainCamera is not { } camera)
            return false;
        var place = root.Transform.Position;
        var isAhead = Vector3.Dot(camera.Transform.Forward, place - camera.Transform.Position) > 0;
        return isAhead && camera.WorldToViewport(place) is { X: >= 0 and <= 1, Y: >= 0 and <= 1 } && !IsFarFromLocalPlayer(mOwner);
    }

    private static bool IsFarFromLocalPlayer(Actor actor)
    {
        if (Game.Instance.GetLocalPlayer() is not { mRideCtrl: { } ride, ActorTrans: { } there } || actor.ActorTrans is not { } here)
            return false;
        return !ride.IsRideTobeLoaded()
            && Vector3.DistanceSquared(here.Position, there.Position) >= ActorModelCullManager.Instance.NpcMaxVisibleDistanceSquare;
    }

    private IEnumerator RecreateFromTemplate(string? template, Vector3 scale) =>
        CreateModelFromTemplate(template, Vector3.Zero, Quaternion.Identity, scale, null, false);

    /// <summary>Waits for the load, then runs the callback. The first time, it also notifies the owner and everybody else.</summary>
    private IEnumerator FinishCreation(Action<Actor>? loaded, bool withAfterCreate)
    {
        while (IsLoading(false))
            yield return Wait.EndOfFrame;
        yield return null;

        if (LiveOwner is not { } owner)
        {
            DestroyModel();
            IsProcessingModel = false;
            yield break;
        }
        if (_model.IsAlive())
            AnnounceModel(owner, loaded, withAfterCreate);
        _isFirstModel = false;
        if (!_hasAppeared)
            yield return WaitForMount(owner);
        _hasAppeared = true;
        ModelIsLoading = false;
        ModelIsLoaded = true;
        ShowModel(_isVisible);
        RiderAvatar?.ShowModel(_isVisible);
    }

    /// <summary>Lets somebody who appears riding get on his mount before he is seen.</summary>
    private static IEnumerator WaitForMount(Actor owner)
    {
        var deadline = Application.Clock.RealTime + MountSeconds;
        while (owner is { IsDestroy: false, mRideCtrl: { } ride } && ride.IsAboutToRide() && Application.Clock.RealTime < deadline)
            yield return null;
    }

    private void AnnounceModel(Actor owner, Action<Actor>? loaded, bool withAfterCreate)
    {
        if (_isFirstModel && withAfterCreate)
            owner.AfterCreate();
        if (_isFirstModel)
            owner.OnResLoaded();
        loaded?.Invoke(owner);
        if (_isFirstModel)
            ClientEventMgr.Fire(ClientEvent.CE_ACTOR_RES_LOADED, new CEventActorArgs(owner));
    }
}
