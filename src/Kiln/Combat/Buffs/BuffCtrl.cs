using Hearth;
using KilnEngine;

namespace zr;

/// <summary>An actor's buffs, at most one for each id. The server adds and removes them; many also end by themselves, such as at death.</summary>
/// <remarks>The server's notices and the buffs' effects are in separate files.</remarks>
[ScriptVisible]
public partial class BuffCtrl(Actor? owner) : BaseCtrl(owner)
{
    private readonly List<Buff> _sorted = [];

    /// <summary>All buffs, including those marked for removal.</summary>
    public Dictionary<uint, Buff> AllBuffs { get; } = [];

    public Buff? GetBuff(uint buffId) => AllBuffs.GetValueOrDefault(buffId);

    /// <summary>The buffs sorted by id, in a list that the next call reuses.</summary>
    public List<Buff> SortBuffs()
    {
        _sorted.Clear();
        _sorted.AddRange(AllBuffs.Values);
        _sorted.Sort(static (a, b) => a.m_BuffId.CompareTo(b.m_BuffId));
        return _sorted;
    }

    /// <summary>Whether the actor has this buff, and it is not marked for removal.</summary>
    public bool HasActive(uint buff_id) => GetBuff(buff_id) is { NeedDel: false };

    public bool CheckHasBuff(uint buffId) => AllBuffs.ContainsKey(buffId);

    public uint GetBuffLayer(uint buffId) => GetBuff(buffId)?.GetOverlayNum() ?? 0;

    public void SetBuffLayer(uint buffId, uint layer) => GetBuff(buffId)?.SetOverlayNum((byte)layer);

    /// <summary>Adds the buff, or restarts its clock. The duration is in seconds; 0 takes the row's, or keeps that of a running buff.</summary>
    public Buff? AddBuff(uint buffId, float lifeTime, uint layer = 1, uint replaceValue = 0)
    {
        if (DBBuffSev.Instance?.GetBuffInfo(buffId) is not { } row)
        {
            GameDebug.LogError($"使用了不存在的Buff: {buffId}");
            return null;
        }

        var shiftExcept = row.shape_shift != 0 && IsShiftedByAnother(buffId);
        if (GetBuff(buffId) is not { } buff)
        {
            buff = new Buff();
            buff.Construct(this, row, lifeTime, layer, shiftExcept, replaceValue);
            AllBuffs[buffId] = buff;
        }
        else
        {
            buff.ShiftExcept = shiftExcept;
            if (buff.NeedDel)
                buff.Reset(row, lifeTime, layer, replaceValue);
            else
                buff.ResetTime(lifeTime, layer, replaceValue);
        }

        if (!string.IsNullOrEmpty(row.buff_effect_path))
            ResourceLoader.Instance?.StartRoutine(
                LoadBuffEffect(row.buff_effect_path, row.buff_effect_time > 0 ? row.buff_effect_time : buff.FinishTime));
        FireUpdate();
        return buff;
    }

    public void DelBuff(uint buffId)
    {
        GetBuff(buffId)?.Delete();
        DestroyInvalid();
    }

    /// <summary>Removes the buffs that cause the state with this name.</summary>
    public void DelBattleStatus(string state)
    {
        var bit = (BattleStatusType)Buff.GetBattleState(state);
        DeleteWhere(row => row.battle_effect_type == bit);
        DestroyInvalid();
    }

    /// <summary>Removes the buffs that do not outlast death.</summary>
    public bool DelAllBuff()
    {
        DeleteWhere(static row => row.HasFlag(Buff.BuffFlags.AF_RECOVERY_AFTER_DIE));
        Update();
        return true;
    }

    public override void Update()
    {
        if (AllBuffs.Count == 0)
            return;

        var buffs = LendBuffs();
        foreach (var buff in buffs)
            buff.Update();
        Pool<Buff>.List.Free(buffs);
        DestroyInvalid();
        UpdateLinks();
    }

    public override void Destroy()
    {
        base.Destroy();
        DestroyEffects();
    }

    /// <summary>Removes the buffs that are marked for removal.</summary>
    public void DestroyInvalid()
    {
        var count = AllBuffs.Count;
        foreach (var (id, buff) in AllBuffs)
        {
            if (buff.NeedDel && AllBuffs.Remove(id))
                _sources.Remove(id);
        }
        if (AllBuffs.Count < count)
            FireUpdate();
    }

    /// <summary>A copy of the buffs, since one buff's action may add or remove others.</summary>
    private List<Buff> LendBuffs()
    {
        var buffs = Pool<Buff>.List.New();
        buffs.AddRange(AllBuffs.Values);
        return buffs;
    }

    private void DeleteWhere(Predicate<Buff.BuffInfo> fits)
    {
        var buffs = LendBuffs();
        foreach (var buff in buffs)
        {
            if (fits(buff.OwnBuffInfo))
                buff.Delete();
        }
        Pool<Buff>.List.Free(buffs);
    }

    private bool IsShiftedByAnother(uint buffId) =>
        AllBuffs.Values.Any(buff => buff.m_BuffId != buffId && buff is { OwnBuffInfo.shape_shift: not 0, ShiftExcept: false });

    private void FireUpdate()
    {
        if (mOwner is { IsLocalPlayer: true })
            ClientEventMgr.Fire(ClientEvent.CE_BUFF_UPDATE);
    }
}
