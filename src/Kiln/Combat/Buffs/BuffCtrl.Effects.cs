using System.Collections;
using System.Numerics;
using Hearth;

namespace zr;

public partial class BuffCtrl
{
    private const uint UsualEffectLimit = 5;

    /// <summary>Bound effects by buff, oldest first.</summary>
    private readonly OrderedDictionary<uint, BindEffectInfo> _bound = [];

    /// <summary>Effects that play once where the carrier stood, by path.</summary>
    private readonly Dictionary<string, OneShot> _oneShots = [];

    /// <summary>A single use of an effect; the pool may lend the same object for the next.</summary>
    private sealed class OneShot(SceneObject effect)
    {
        public SceneObject Effect => effect;
    }

    /// <summary>Binds the row's effect to the carrier, if it is important enough to be one of the few shown.</summary>
    public void AddEffectObj(DBBuffSev.DBBuffInfo? row)
    {
        if (row is not { effect_file.Length: > 0 } || mOwner == null || _bound.ContainsKey(row.buff_id))
            return;
        if ((row.other_hide && ShieldManager.Instance.IsHideBuffEffect(mOwner)) || !(row.force_show || TryMakeRoom(row)))
            return;

        var isLink = row.battle_effect_type == BattleStatusType.BATTLE_STATUS_TYPE_CONNECT;
        Show(mOwner.InitBindEffectInfo(
            row.buff_id, row.effect_file, row.bind_pos, row.follow_target, row.auto_scale, row.max_count, isLink, row.scale,
            isLink ? SourceOf(row.buff_id) : null, row.BindBone));
    }

    public void DestroyEffectObj(uint buffId)
    {
        if (_bound.Remove(buffId, out var effect))
            effect.DestroyInstance();
    }

    /// <summary>Recreates the effects for a new model; effects still loading will find it by themselves.</summary>
    public void ResetAllEffectObj()
    {
        if (_bound.Count == 0)
            return;

        foreach (var old in _bound.Values.Where(effect => effect is { IsDestroy: false, mEffectObject: not null }).ToArray())
        {
            DestroyEffectObj(old.BuffID);
            Show(mOwner?.InitBindEffectInfo(
                old.BuffID, old.mEffectResPath, old.BindPos, old.FollowTarget, false, old.MaxCount, old.IsConnectEffect, old.mScale,
                old.ConnectedActor, old.BindBone));
        }
    }

    /// <summary>Plays an effect where the carrier stands. If the number of seconds is 0, it lasts as long as its particles.</summary>
    public IEnumerator LoadBuffEffect(string path, float time)
    {
        EndOneShot(path);
        var loaded = new ObjectWrapper();
        yield return EffectPool.Rent(path, path, loaded);
        if (loaded.obj is not SceneObject effect)
            yield break;
        if (mOwner?.Trans is not { } carrier)
        {
            EffectPool.Return(effect);
            yield break;
        }

        effect.Transform.SetParent(null);
        effect.Transform.SetPose(carrier.Position, carrier.LocalRotation);
        effect.Transform.LocalScale = Vector3.One;
        EndOneShot(path);
        var shot = _oneShots[path] = new OneShot(effect);
        var seconds = time > 0 ? time : CommonTool.ParticleSystemLength(effect.Transform);
        Utils.Timer.Once(seconds * 1000, () =>
        {
            if (_oneShots.GetValueOrDefault(path) == shot)
                EndOneShot(path);
        });
    }

    private void EndOneShot(string path)
    {
        if (_oneShots.Remove(path, out var shot))
            EffectPool.Return(shot.Effect);
    }

    private void Show(BindEffectInfo? effect)
    {
        if (effect == null)
            return;
        effect.CreateInstance();
        _bound[effect.BuffID] = effect;
    }

    /// <summary>At the limit, the least important effect gives way to a more important one. Forced effects do not count.</summary>
    private bool TryMakeRoom(DBBuffSev.DBBuffInfo row)
    {
        var count = 0;
        var weakest = row;
        foreach (var id in _bound.Keys)
        {
            if (DBBuffSev.Instance?.GetBuffInfo(id) is not { force_show: false } shown)
                continue;
            count++;
            if (shown.priority < weakest.priority)
                weakest = shown;
        }

        if (count < GameConstHelper.GetUint("GAME_BUFF_EFFECT_MAX_COUNT", UsualEffectLimit))
            return true;
        if (weakest == row)
            return false;
        DestroyEffectObj(weakest.buff_id);
        return true;
    }

    private Actor? SourceOf(uint buffId) => GetBuffSourceInfo(buffId) is { } notice ? Fight.Unit(notice.ori_id) : null;

    private void UpdateLinks()
    {
        foreach (var (id, effect) in _bound)
        {
            if (!effect.IsConnectEffect)
                continue;
            effect.ConnectedActor ??= SourceOf(id);
            effect.UpdateEffect();
        }
    }

    private void DestroyEffects()
    {
        foreach (var effect in _bound.Values)
            effect.DestroyInstance();
        foreach (var shot in _oneShots.Values)
            EffectPool.Return(shot.Effect);
        _bound.Clear();
        _oneShots.Clear();
    }
}
