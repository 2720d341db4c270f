using System.Collections;
using Hearth;
using static zr.DBAvatarPart;

namespace zr;

/// <summary>The effects of a suit, and the skin effects of the mecha form's parts.</summary>
public partial class AvatarCtrl
{
    /// <summary>What must be worn for a suit effect to show.</summary>
    [ScriptVisible]
    public enum E_SUIT_EFFECT_TYPE
    {
        Common = 0,

        /// <summary>The body with the effect's id.</summary>
        Equip = 1,

        /// <summary>The weapon or light weapon with the effect's id.</summary>
        LightEquip = 2,
    }

    /// <summary>The skin effects of each part: objects of the model, or of something attached to it.</summary>
    private readonly Dictionary<BODY_PART, List<WeakRef<SceneObject>>> _skinEffects = [];

    private List<PooledSlot> _suitEffects = [];

    private bool _showsSkinEffects = true;

    /// <summary>Number of frames in which the trails of the suit effects are still to be cleared.</summary>
    private uint _suitResetFrames;

    public bool IsShowSkinEffect
    {
        get => _showsSkinEffects;
        set
        {
            if (_showsSkinEffects == value)
                return;
            _showsSkinEffects = value;
            SetSkinEffectVisible(value);
        }
    }

    public IEnumerator SetSuitEffect(List<uint>? ids)
    {
        RemoveSuitEffect();
        foreach (var id in ids?.Distinct().ToArray() ?? [])
        {
            if (_currentLook is not { } look)
                yield break;
            foreach (var bind in SuitEffects.BindsOf(id, look, look.LightWeaponId))
            {
                if (!mIsDestroy && SuitEffects.Locate(bind, SuitModelOf(bind), _parent) is var (path, node))
                    yield return LoadSuitEffect(path, node);
            }
        }
    }

    public void RemoveSuitEffect()
    {
        foreach (var effect in _suitEffects)
            effect.Empty();
        _suitEffects.Clear();
    }

    /// <summary>Restarts the trails of the suit effects, for example after a jump.</summary>
    /// <param name="wait">Whether to restart them again in each of the next frames.</param>
    public void ResetSuitPos(bool wait, uint delayFrames)
    {
        if (LiveOwner is null)
            return;
        foreach (var effect in _suitEffects)
            effect.Object?.GetComponent<ListTrailRenderer>()?.ResetPos();
        _suitResetFrames = wait ? delayFrames : 0;
    }

    public void SetSkinEffectVisible(bool visible)
    {
        foreach (var part in _skinEffects.Keys)
            SetSkinEffectVisible(part, visible);
    }

    public void SetSkinEffectVisible(BODY_PART part, bool visible)
    {
        foreach (var effect in _skinEffects.GetValueOrDefault(part) ?? [])
            effect.Target?.SetActive(visible);
    }

    public bool IsCanShowSkinEffect() => IsMechaShift && _mecha is not null && _showsSkinEffects;

    public bool IsCanShowSkinEffect(BODY_PART part) => IsCanShowSkinEffect() && _mecha!.GetSkinEffectShowState(part);

    /// <summary>Copies each marked object of a part's template to the model's node that is named like the object's parent.</summary>
    public void ReplaceEffect(SceneObject asset, BODY_PART part)
    {
        DestroyCopiedEffects(part);
        if (!IsCanShowSkinEffect(part))
            return;
        var effects = _skinEffects[part] = [];
        foreach (var mark in asset.GetComponentsInChildren<SkinEffectMark>())
        {
            if (mark.Transform.Parent is not { } parent || FindInModel(parent.Name) is not { } node || FindInModel(mark.Name) is not null)
                continue;
            var copy = EngineObject.Clone(mark.SceneObject, node);
            copy.Name = mark.Name;
            copy.Transform.LocalPosition = mark.Transform.LocalPosition;
            copy.Transform.LocalRotation = mark.Transform.LocalRotation;
            effects.Add(new(copy));
        }
    }

    /// <summary>Shows or hides the marked objects of something attached to the model.</summary>
    public void SetPartEffect(SceneObject obj, BODY_PART part)
    {
        // Include inactive ones: an earlier wearer may have switched them off.
        var marks = obj.GetComponentsInChildren<SkinEffectMark>(includeInactive: true).Where(mark => mark.IsMark);
        _skinEffects[part] = [.. marks.Select(mark => new WeakRef<SceneObject>(mark.SceneObject))];
        SetSkinEffectVisible(part, IsCanShowSkinEffect(part));
    }

    /// <summary>Frees the model of copied effects, which its next wearer could not hide.</summary>
    public void RemoveSkinEffect()
    {
        foreach (var part in _skinEffects.Keys)
            DestroyCopiedEffects(part);
        _skinEffects.Clear();
    }

    private uint SuitModelOf(DBSuitEffect.BindInfo bind) =>
        !IsLocalPlayerModel() || QualitySetting.GraphicLevel == QualitySetting.Low ? bind.low_model_id
        : mOwner!.IsUIModel() ? bind.ui_model_id
        : bind.model_id;

    private IEnumerator LoadSuitEffect(string path, Transform node)
    {
        var slot = new PooledSlot();
        _suitEffects.Add(slot);
        return slot.Fill(path, ObjCachePoolType.SFX, effect =>
        {
            // The old scene, with the model in it, may have gone meanwhile.
            if (!node.IsAlive())
            {
                slot.Empty();
                return;
            }
            SuitEffects.Hang(effect, node, _model?.Layer ?? Layers.Default);
            SetSceneObjectVisible(effect, IsDrawn);
        }, () => SuitEffects.LogMissing(path));
    }

    /// <summary>Destroys the effects copied for a skinned part. An attached part has its own effects, which return to the pool with it.</summary>
    private void DestroyCopiedEffects(BODY_PART part)
    {
        if (GetPartLinkName(part).Length == 0)
            return;
        foreach (var effect in _skinEffects.GetValueOrDefault(part) ?? [])
            CommonTool.DestroyObjectImmediate(effect.Target);
    }

    private void CountDownSuitReset()
    {
        if (_suitResetFrames > 0)
            ResetSuitPos(true, _suitResetFrames - 1);
    }
}
