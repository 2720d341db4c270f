using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Leaves copies of an effect on the ground behind a walker, each for a while.</summary>
[ScriptVisible]
public class FootprintCopyBehavior(Actor owner) : IActorBehavior(owner)
{
    /// <summary>The effect that a figure in a window shows instead of copies on the ground.</summary>
    private readonly HeldEffect _standing = new("FootprintContainer");

    /// <summary>Copies on the ground or still loading.</summary>
    private readonly List<PooledSlot> _copies = [];

    /// <summary>Null if no more copies are to be placed.</summary>
    private DBFootprintCopy.DBFootprintItemCopy? _row;

    private Vector3 _lastPlace;
    private float _secondsSinceCopy;

    internal override bool NeedsSteps => mOwner is { IsLocalPlayer: true } or ClientModel;

    private bool LeavesPrints => mOwner is { IsLocalPlayer: true, mRideCtrl: null or { Rider: null } } or ClientModel { IsRidePlayer: true };

    public bool CheckHadFootprint() => _row is not null;

    /// <param name="footprintId">Needs a row in the footprint copies and in the avatar parts; 0 removes everything.</param>
    public IEnumerator SetFootprintId(uint footprintId)
    {
        if (footprintId == 0)
        {
            Clear();
            yield break;
        }
        if (footprintId == _row?.Id || DBFootprintCopy.GetFootprintItem(footprintId) is not { } row
            || DBAvatarPart.GetAvatarPartData(footprintId) is not { } part || mOwner?.Trans is not { } walker)
            yield break;

        _row = row;
        _secondsSinceCopy = 0;
        _lastPlace = GroundBelow(walker);
        if (mOwner.IsUIModel())
            yield return LoadStandEffect(part.SuitablePath(true, false));
    }

    public override void Update()
    {
        if (_row is not null && LeavesPrints)
            CheckCreateEffect();
    }

    /// <summary>Places a copy once enough time and distance separate it from the last one.</summary>
    public void CheckCreateEffect()
    {
        _secondsSinceCopy += Application.Clock.Delta;
        if (_row is null || _secondsSinceCopy <= _row.CDTime || mOwner?.Trans is not { } walker)
            return;
        var place = GroundBelow(walker);
        if (Vector3.Distance(place, _lastPlace) < _row.MinDistance)
            return;
        _secondsSinceCopy = 0;
        CreateSceneEffect(place);
        _lastPlace = place;
    }

    public void CreateSceneEffect(Vector3 place)
    {
        if (_row?.SuitablePath(true) is { Length: > 0 } path)
            ResourceLoader.Instance?.StartRoutine(LoadSceneEffect(place, path, _row.DelayTime));
    }

    /// <param name="life">Seconds.</param>
    public IEnumerator LoadSceneEffect(Vector3 place, string path, float life)
    {
        var slot = new PooledSlot();
        _copies.Add(slot);
        yield return slot.Fill(path, ObjCachePoolType.SFX, copy =>
        {
            copy.Transform.Position = place;
            // Restarts the copy's particles at their new place.
            copy.SetActive(false);
            copy.SetActive(true);
            var countdown = copy.GetOrAddComponent<DelayTimeComponent>();
            countdown.DelayTime = life;
            countdown.Start();
            countdown.SetEndCallBack(new(OnEffectPlayFinish, copy));
        }, () => _copies.Remove(slot));
    }

    public IEnumerator LoadStandEffect(string path)
    {
        if (mOwner?.mAvatarCtrl is not { } avatar || avatar.GetModel() is not { } model)
            yield break;
        RemoveStandEffect();
        if (CommonTool.FindChildInHierarchy(model.Transform, AvatarCtrl.ROOT_NODE) is not { } link)
        {
            GameDebug.LogError($"not found footprint point on {model.Name}");
            yield break;
        }
        yield return _standing.Slot.Fill(path, ObjCachePoolType.SFX, effect =>
        {
            _standing.Hold(effect, link, shown: true);
            avatar.SetRenderLayer(effect, avatar.GetModelParent()?.Layer ?? Layers.Default, ignoreMatReplace: false, castShadow: false);
        });
    }

    public void OnEffectPlayFinish(object? copy)
    {
        if (_copies.Find(slot => slot.Object == copy) is not { } finished)
            return;
        _copies.Remove(finished);
        Recycle(finished);
    }

    public void BeforeRecycleEffect(SceneObject? copy)
    {
        copy?.GetComponent<DelayTimeComponent>()?.Reset();
        copy?.SetActive(false);
    }

    public void ClearSceneEffect()
    {
        _copies.ForEach(Recycle);
        _copies.Clear();
    }

    public void RemoveStandEffect() => _standing.Remove();

    /// <summary>Places no more copies; those on the ground last out their time.</summary>
    public void HideFootprintActive() => _row = null;

    public void SetStandEulerAngles(Vector3 angles) => _standing.Container?.Transform.LocalEulerAngles = angles;

    public void Clear()
    {
        _row = null;
        RemoveStandEffect();
        ClearSceneEffect();
    }

    public override void UnInitBehaviors()
    {
        Clear();
        base.UnInitBehaviors();
    }

    private static Vector3 GroundBelow(Transform walker) => PhysicsHelp.GetPosition(walker.Position.X, walker.Position.Z);

    private void Recycle(PooledSlot copy)
    {
        BeforeRecycleEffect(copy.Object);
        copy.Empty();
    }
}
