using System.Collections;
using System.Numerics;
using Hearth;

namespace zr;

/// <summary>The mecha form: a shift into one base model, which is then dressed with the player's mecha parts.</summary>
public partial class AvatarCtrl
{
    private AvatarShowType _showType;

    /// <summary>The form that was asked for last; it is taken up again when a buff's shape ends.</summary>
    private AvatarShowType _ownShowType;

    private MechaProperty? _mecha;

    /// <summary>Figures in windows only: the choice before, by which the changed parts are found.</summary>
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

    /// <summary>Setting it enters or leaves the mecha form, as soon as no buff gives another shape.</summary>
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

    /// <param name="fashions">Part ids, each with whether its skin effect shows.</param>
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

    /// <param name="isSetDirty">A figure in a window puts the changed parts on.</param>
    public void SetMechaProperty(LuaTable? cover_shows, bool isSetDirty, bool isReset)
    {
        SetMechaProperty(cover_shows?.ToPairs().ConvertAll(pair => System.Convert.ToUInt32(pair.Value)), isReset);
        if (isSetDirty)
            HandleUIMechaChangePart();
    }

    /// <summary>For a player who comes into view in this form.</summary>
    public void CreateMechaModelFromModleList(Vector3 pos, Quaternion rot, Vector3 scale, Action<Actor>? cbResLoaded)
    {
        InitEmptyModel(pos, rot, scale, false);
        HandleMechaShift(cbResLoaded);
    }

    /// <summary>Does nothing during a shift, or before an undoing: that enters the form when it ends.</summary>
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
        TellMechaForm(true);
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
        // A buff's shape that is on its way takes the form's place by itself.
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

    /// <summary>The base model stands; the next load puts the parts on.</summary>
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
        // The parts that have not changed are missing too, on a bare or half-dressed model.
        if (_mechaPartsAreDue || _partChange is { Running: true })
            _mecha.ResetDirtyList();
        Stop(ref _partChange);
        _mechaPartsAreDue = false;
        _partChange = StartOnLoader(MechaChangePartAsyn());
    }

    /// <summary>Puts on the parts that have changed, or all of them when none has.</summary>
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

    /// <param name="isDestory">Also gives the records back to their pool.</param>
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

    /// <summary>All of leaving but the change of the model.</summary>
    private void LeaveMechaForm()
    {
        if (!_isInMechaForm)
            return;
        TellMechaForm(false);
        ResetMecha(false);
        _mechaPartsAreDue = false;
        SetFootprintShow(true);
    }

    /// <summary>After an undoing, during which the form could not be entered.</summary>
    private void ResumeOwnShowType()
    {
        if (_buffWantsShape)
            return;
        _showType = _ownShowType;
        if (IsMechaShift && !_isInMechaForm)
            HandleMechaShift(null);
    }

    private void TellMechaForm(bool entered)
    {
        if (mOwner?.IsLocalPlayer == true)
            ClientEventMgr.Instance.FireEvent(ClientEvent.CE_LOCAL_PLAYER_SHIFT_CHANGED, new CEventBaseArgs(entered));
    }
}
