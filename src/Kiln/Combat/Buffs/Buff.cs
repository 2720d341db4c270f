using Hearth;
using static zr.FightEffectHelp;

namespace zr;

/// <summary>One buff on one actor: it waits for its delay, takes effect, and is marked for removal when its time is up.</summary>
[ScriptVisible]
public class Buff
{
    /// <summary>Rules for where a buff is used and when it is removed.</summary>
    [Flags]
    public enum BuffFlags : ushort
    {
        AF_NONE = 0,
        AF_USE_TO_CASTER = 8,
        AF_USE_TO_TARGET = 16,
        AF_MUST_CLEAN_AFTER_USE = 64,
        AF_RECOVERY_AFTER_DIE = 256,
    }

    /// <summary>A buff's row, with the handlers for its beginning, its end and each period.</summary>
    [ScriptVisible]
    public class BuffInfo : DBBuffSev.DBBuffInfo
    {
        public delegate void FunctionHandle(Buff? buff, BuffInfo? info);

        public FunctionHandle? mAddHandle;
        public FunctionHandle? mFinishedHandle;
        public FunctionHandle? mPeriodHandle;
    }

    public const int BattleStateCount = 14;

    public uint m_BuffId;

    /// <summary>Whether the buff leaves its carrier's shape alone, because another buff has already changed it.</summary>
    public bool ShiftExcept;

    private BuffCtrl? _holder;
    private float _start;
    private float _sincePeriod;
    private byte _layer = 1;

    public BuffInfo OwnBuffInfo { get; private set; } = null!;

    /// <summary>The carrier, until it is destroyed.</summary>
    public Actor? Target_P => _holder?.Owner;

    /// <summary>Seconds of real time since the buff was last started or restarted.</summary>
    public float m_CurTime => Application.Clock.RealTime - _start;

    /// <summary>The buff's duration in seconds.</summary>
    public float FinishTime { get; private set; }

    public float Progress => FinishTime == 0 ? 0 : m_CurTime / FinishTime;

    public float RemainTime => FinishTime == 0 ? 0 : Math.Max(FinishTime - m_CurTime, 0);

    /// <summary>Whether the buff has taken effect.</summary>
    public bool HasActive { get; private set; }

    /// <summary>Whether the buff is marked for removal.</summary>
    public bool NeedDel { get; private set; }

    /// <summary>A value from the server, only stored for scripts.</summary>
    public uint ReplaceValue { get; private set; }

    /// <summary>The bit of the battle state with this name; 0 if unknown.</summary>
    public static int GetBattleState(string state)
    {
        var info = DBBattleState.Instance?.GetBattleStateInfo(state);
        return info == null ? 0 : 1 << (info.value % 32);
    }

    public void Construct(BuffCtrl holder, BuffInfo info, float lifeTime, uint layer, bool shiftExcept, uint replaceValue)
    {
        (_holder, m_BuffId, ShiftExcept) = (holder, info.buff_id, shiftExcept);
        Reset(info, lifeTime, layer, replaceValue);
    }

    /// <summary>Starts the buff anew. Without a delay, it takes effect within this call.</summary>
    public void Reset(BuffInfo info, float lifeTime, uint layer, uint replaceValue)
    {
        if (OwnBuffInfo != null && !NeedDel)
            CleanEffect();

        (OwnBuffInfo, HasActive, NeedDel) = (info, false, false);
        FinishTime = info.life_time != 0 ? info.life_time : float.PositiveInfinity;
        ResetTime(lifeTime, layer, replaceValue);
        Update();
    }

    /// <summary>Restarts the buff's clock. A duration of 0 keeps the current duration.</summary>
    public void ResetTime(float lifeTime, uint layer, uint replaceValue)
    {
        (_start, _sincePeriod, _layer, ReplaceValue) = (Application.Clock.RealTime, 0, (byte)layer, replaceValue);
        if (lifeTime != 0)
            FinishTime = lifeTime;
    }

    public void Update()
    {
        if (NeedDel || (!HasActive && m_CurTime < OwnBuffInfo.delay_time))
            return;
        if (!HasActive)
            TakeEffect();

        _sincePeriod += Application.Clock.Delta;
        if (_sincePeriod >= OwnBuffInfo.period_time)
        {
            OwnBuffInfo.mPeriodHandle?.Invoke(this, OwnBuffInfo);
            _sincePeriod -= OwnBuffInfo.period_time;
        }
        if (OwnBuffInfo.life_time != 0 && m_CurTime >= FinishTime)
            Delete();
    }

    public void Delete()
    {
        if (NeedDel)
            return;
        CleanEffect();
        NeedDel = true;
    }

    /// <summary>Undoes what the buff does; true if it had taken effect.</summary>
    public bool CleanEffect()
    {
        if (HasActive)
            OwnBuffInfo.mFinishedHandle?.Invoke(this, OwnBuffInfo);
        _holder?.DestroyEffectObj(m_BuffId);
        return HasActive;
    }

    public void SetOverlayNum(byte layer) => _layer = layer;

    public byte GetOverlayNum() => _layer;

    /// <summary>Shows the local player how much the buff speeds him up.</summary>
    public void AddBuffWord(BuffInfo info)
    {
        if (Target_P is not { IsLocalPlayer: true } player)
            return;

        foreach (var id in info.add_eff)
        {
            if (DBSkillEffect.GetInstance()?.GetSkillEffectInfo(id) is not { p1: > 0 } effect)
                continue;

            var (type, isPercent) = effect.attr switch
            {
                "speed_add" => (FightEffectType.Accelerate, false),
                "speed" => (FightEffectType.Accelerate, true),
                "atk_speed" => (FightEffectType.AttackSp, true),
                "atk_speed_base" when effect.p2_potentialParam != null => (FightEffectType.AttackSp, false),
                _ => (FightEffectType.none, false),
            };

            // The table holds shares in ten-thousandths.
            if (type != FightEffectType.none)
                player.ShowDamageEffect(type, 0, (long)MathF.Ceiling(isPercent ? effect.p1 / 100 : effect.p1), isPercent);
        }
    }

    private void TakeEffect()
    {
        OwnBuffInfo.mAddHandle?.Invoke(this, OwnBuffInfo);
        _holder?.AddEffectObj(OwnBuffInfo);
        AddBuffWord(OwnBuffInfo);
        HasActive = true;
    }
}
