using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>The mecha form: a shift into one base model, which is then dressed with the player's mecha parts.</summary>
public partial class AvatarCtrl
{
    private AvatarShowType _showType;

    /// <summary>The form requested last, to which the actor returns when a buff's shape ends.</summary>
    private AvatarShowType _ownShowType;

    private MechaProperty? _mecha;

    /// <summary>For figures in windows: the previous choice, used to find the changed parts.</summary>
    private MechaProperty? _previousMecha;

    private bool _isInMechaForm;
    private bool _hasMechaModel;
    private bool _mechaPartsAreDue;
    private Action<Actor>? _mechaLoaded;

    /// <summary>Called once, at the end of the next shift into a model.</summary>
    private Action? _shiftEnded;

    private Routine? _waitingLeave;
    private Routine? _waitingPartChange;
    private Routine? _partChange;

    /// <summary>The form shown. Setting it enters or leaves the mecha form, once no buff imposes another shape.</summary>
    public AvatarShowType CurShowType
    {
        get => _showType;
        set
        {
            if (value != AvatarShowType.BUFF_SHIFT)
                _ownShowType = value;
            if (value == _showType || _buffWantsShape)
                return;
            if (IsMechaShift)
                HandleMechaUnShift();
            _showType = value;
            if (IsMechaShift)
                HandleMechaShift(null);
        }
    }

    public bool IsMechaShift => _showType == AvatarShowType.MECHA;

    /// <param name="fashions">Part ids, and whether each part's skin effect shows.</param>
    /// <param name="isReset">Forgets the parts chosen so far.</param>
    public void SetMechaProperty(Dictionary<uint, bool>? fashions, bool isReset)
    {
        if (fashions is not null)
            ChooseMechaParts(fashions.Keys, fashions, isReset);
    }

    public void SetMechaProperty(List<uint>? fashions, bool isReset)
    {
        if (fashions is not null)
            ChooseMechaParts(fashions, null, isReset);
    }

    /// <param name="isSetDirty">Makes a figure in a window put on the changed parts.</param>
    public void SetMechaProperty(LuaTable? cover_shows, bool isSetDirty, bool isReset)
    {
        SetMechaProperty(cover_shows?.ToPairs().ConvertAll(pair => System.Convert.ToUInt32(pair.Value)), isReset);
        if (isSetDirty)
            HandleUIMechaChangePart();
    }

    /// <summary>Creates the model of a player who comes into view in the mecha form.</summary>
    public void CreateMechaModelFromModleList(Vector3 pos, Quaternion rot, Vector3 scale, Action<Actor>? cbResLoaded)
    {
        InitEmptyModel(pos, rot, scale, false);
        HandleMechaShift(cbResLoaded);
    }

    /// <summary>Enters the mecha form. Has no effect during a shift, nor while an undo is queued: the undo enters the form when it ends.</summary>
    public void HandleMechaShift(Action<Actor>? cbResLoaded)
    {
        if (_mecha is null || IsShapeProcessing || _queuedUnshifts > 0 || _buffWantsShape || GetModelParent() is null)
            return;
        if (_isInMechaForm && IsUIModel())
        {
            HandleUIMechaChangePart();
            return;
        }

        SetOtherPartStateByShiftState(true);
        mOwner!.mVisibleCtrl?.SetActorVisible(true, VisiblePriority.NORMAL);
        _mechaLoaded = cbResLoaded;
        FireFormChange(true);
        _isInMechaForm = true;
        _shiftEnded = ChangeMechaFashion;
        ShapeShift(true, 0, 0, _mecha.GetModelID());
    }

    public void HandleMechaUnShift()
    {
        if (!_isInMechaForm)
            return;
        if (IsProcessingModel)
        {
            Stop(ref _waitingLeave);
            _waitingLeave = StartOnHeart(WaitModelProcessUnShift());
            return;
        }
        LeaveMechaForm();
        // A buff's pending shape replaces the form by itself.
        if (!_buffWantsShape)
            ShapeShift(false, 0, 0, 0);
    }

    public IEnumerator WaitModelProcessUnShift()
    {
        while (IsProcessingModel)
            yield return null;
        if (!mIsDestroy)
            HandleMechaUnShift();
    }

    /// <summary>Called when the base model has loaded; the next load puts on the parts.</summary>
    public void ChangeMechaFashion()
    {
        if (_mecha is null || mOwner is null)
            return;
        _hasMechaModel = true;
        _mechaPartsAreDue = true;
        var loaded = _mechaLoaded;
        _mechaLoaded = null;
        loaded?.Invoke(mOwner);
    }

    public void HandleMechaChangePart()
    {
        if (_mecha is null || !(_mecha.HasDirtyID() || _mechaPartsAreDue))
            return;
        // On a bare or half-dressed model, the unchanged parts are missing too.
        if (_mechaPartsAreDue || _partChange is { Running: true })
            _mecha.ResetDirtyList();
        Stop(ref _partChange);
        _mechaPartsAreDue = false;
        _partChange = StartOnLoader(MechaChangePartAsyn());
    }

    /// <summary>Puts on the changed parts, or all parts if none has changed.</summary>
    public IEnumerator MechaChangePartAsyn()
    {
        if (_mecha is null)
            yield break;
        uint[] ids = [.. (_mecha.HasDirtyID() ? _mecha.DirtyList : _mecha.FashionList).Where(id => id != 0)];
        _mecha.ResetDirtyList();
        yield return WhileProcessing(ChangeEach(ids));
    }

    public IEnumerator ChangeMechaPartsAsync(MechaProperty mp) => ChangeEach([.. mp.FashionList]);

    public void HandleUIMechaChangePart()
    {
        if (_mecha?.HasDirtyID() != true)
            return;
        if (_hasMechaModel)
        {
            HandleMechaChangePart();
            return;
        }
        Stop(ref _waitingPartChange);
        _waitingPartChange = StartOnHeart(WaitUIModelProcess());
    }

    public IEnumerator WaitUIModelProcess()
    {
        while (!_hasMechaModel && !mIsDestroy)
            yield return null;
        if (!mIsDestroy)
            HandleUIMechaChangePart();
    }

    /// <param name="isDestory">Also returns the records to their pool.</param>
    public void ResetMecha(bool isDestory)
    {
        _isInMechaForm = false;
        _hasMechaModel = false;
        _mechaLoaded = null;
        _shiftEnded = null;
        if (!isDestory)
            return;
        _mecha?.Destory();
        _previousMecha?.Destory();
        (_mecha, _previousMecha) = (null, null);
    }

    private void ChooseMechaParts(IReadOnlyCollection<uint> ids, Dictionary<uint, bool>? skinEffects, bool isReset)
    {
        if (ids.Count == 0)
            return;
        if (isReset)
            _mecha?.Reset();
        _mecha ??= MechaProperty.Rent();
        foreach (var id in ids)
        {
            if (DBAvatarPart.GetAvatarPartData(id) is not { } row)
                continue;
            _mecha.SetMechaPart(row.part, id);
            if (skinEffects is not null)
                _mecha.SetSkinEffectShowState(row.part, skinEffects[id]);
        }

        if (!IsUIModel())
            return;
        if (_previousMecha is not null)
            _mecha.SetCompareDirtyList(_previousMecha);
        (_previousMecha ??= MechaProperty.Rent()).SetProperty(_mecha);
    }

    /// <summary>Loads the parts while the old figure still stands; otherwise the base model would wait for them in plain sight.</summary>
    private IEnumerator FetchMechaParts()
    {
        var loading = 0;
        foreach (var id in _mecha?.FashionList ?? [])
        {
            if (DBAvatarPart.GetAvatarPartData(id) is not { } row)
                continue;
            loading++;
            ResourceLoader.Instance!.LoadAssetAsync(ModelNodes.AssetPath(PathOf(row)), part =>
            {
                // Stays loaded until the next collection.
                part.destroy();
                loading--;
            });
        }
        while (loading > 0)
            yield return null;
    }

    /// <summary>Ends the mecha form, but leaves the change of model to the caller.</summary>
    private void LeaveMechaForm()
    {
        if (!_isInMechaForm)
            return;
        FireFormChange(false);
        ResetMecha(false);
        _mechaPartsAreDue = false;
        SetFootprintShow(true);
    }

    /// <summary>Returns to the requested form after an undo, during which it could not be entered.</summary>
    private void ResumeOwnShowType()
    {
        if (_buffWantsShape)
            return;
        _showType = _ownShowType;
        if (IsMechaShift && !_isInMechaForm)
            HandleMechaShift(null);
    }

    private void FireFormChange(bool entered)
    {
        if (mOwner?.IsLocalPlayer == true)
            ClientEventMgr.FireWith(ClientEvent.CE_LOCAL_PLAYER_SHIFT_CHANGED, entered);
    }
}
